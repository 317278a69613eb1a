#include "game/legacy/play/tiles/NoteTutorialJun2.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/audio/AudioEffectManager.h"

namespace game {

void NoteTutorialJun2::ResetnoteTutorial() {
    isClickable = true;
    sprite->color.a = 1;
}

void NoteTutorialJun2::OnPointerDown(const engine::PointerEvent& event) {
    if (!std::exchange(isClickable, false)) return;
    sprite->color.a = kPressedAlpha;
    AudioEffectManager::Instance().PlayTutorialTile();
    onClickNote(event.current.screen);
}

}  // namespace game

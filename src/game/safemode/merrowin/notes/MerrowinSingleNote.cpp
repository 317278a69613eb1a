/*
 * Fades the note's sprite to 0.3 on a miss and gives it back its colour on initialisation.
 */
#include "game/safemode/merrowin/notes/MerrowinSingleNote.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/PictureTweens.h"

namespace game::merrowin {

void MerrowinSingleNote::Initialize(const safemode::MerrowinNoteData& data) {
    MerrowinNote::Initialize(data);
    // A miss fade still running would go on changing the colour set below.
    engine::TheTweens().Kill(*_spriteRenderer);
    _spriteRenderer->color = engine::Color();
}
void MerrowinSingleNote::OnMiss() { engine::FadeTo(*_spriteRenderer, 0.3f, 0.1); }
void MerrowinSingleNote::OnDestroyed() {
    if (_spriteRenderer) engine::TheTweens().Kill(*_spriteRenderer);
}

}  // namespace game::merrowin

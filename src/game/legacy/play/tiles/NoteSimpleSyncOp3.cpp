#include "game/legacy/play/tiles/NoteSimpleSyncOp3.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Entity.h"
#include "game/legacy/play/field/OlderTileField.h"
#include "game/tiles/NoctaviaGameplayData.h"

namespace game {

void NoteSimpleSyncOp3::Press(const TouchCover& touch, int mode, engine::Camera& cam) {
    if (!isClickable) return;
    CountPress(touch, mode, cam);
    const NoctaviaGameplayData& play = NoctaviaGameplayData::Instance();
    sprite->color.a = midlePoint ? 0 : kPressedAlpha;  // the scenery's light takes its place
    play.NoteTouch(false, data->isLastNote);
    if (midlePoint) play.NoteTouch(cam.WorldToScreen(midlePoint->Position()), tileIndex, false);
}

}  // namespace game

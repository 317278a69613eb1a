#include "game/gameplay/tiles/TileGesture.h"

#include "engine/draw/Camera.h"
#include "game/tiles/flick/TileFlick.h"

namespace game {

engine::Vec2 TileGesture(const TileBase& tile, engine::Vec2 pressed) {
    constexpr float kSwipe = 0.4f;  // lanes: it does not come onto a tile beside it
    const engine::Camera& camera = *TileBase::CurrentCamera();
    engine::Vec3 place = camera.ScreenToWorld({pressed, 0});
    if (dynamic_cast<const TileFlick*>(&tile)) {
        place += engine::Vec3(GetDirectionVector(GetNoteDirection(*tile.noteData)) * kSwipe * tile.tileSizeX, 0);
    } else if (tile.isHit && dynamic_cast<const engine::IDrag*>(&tile) && place.y < tile.GetYTop()) {
        place.x = tile.GetPosXByY(place.y);
    } else {
        return pressed;
    }
    return engine::Vec2(camera.WorldToScreen(place));
}

}  // namespace game

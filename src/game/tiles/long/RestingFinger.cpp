#include "game/tiles/long/RestingFinger.h"

#include "engine/draw/Camera.h"
#include "game/gameplay/tiles/TileBase.h"

namespace game {

void RestingFinger::Press(engine::Vec3 world) {
    screen_ = engine::Vec2(TileBase::CurrentCamera()->WorldToScreen(world));
    down_ = true;
}

engine::Vec3 RestingFinger::Place() const {
    const engine::Vec3 place = TileBase::CurrentCamera()->ScreenToWorld({screen_, 0});
    return {place.x, place.y, 0};
}

}  // namespace game

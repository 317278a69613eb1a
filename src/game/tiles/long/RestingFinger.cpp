#include "game/tiles/long/RestingFinger.h"

#include "engine/draw/Camera.h"
#include "game/gameplay/engine/FieldCamera.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/tiles/TileBase.h"

namespace game {

void RestingFinger::Press(engine::Vec3 world) {
    const engine::Camera& camera = *TileBase::CurrentCamera();
    screen_ = engine::Vec2(camera.WorldToScreen(world));
    const auto* field = camera.Owner().Get<FieldCamera>();
    const float zoom = field ? field->RestSize() / camera.orthographicSize : 1;
    const engine::Vec3 middle = camera.Owner().Position();
    fromRig_ = middle + (world - middle) * zoom - GamePlayCore::Instance().Rig().Position();
    down_ = true;
}

engine::Vec3 RestingFinger::Place() const {
    const engine::Vec3 place = TileBase::CurrentCamera()->ScreenToWorld({screen_, 0});
    return {place.x, place.y, 0};
}

engine::Vec3 RestingFinger::SteadyPlace() const {
    const engine::Vec3 place = GamePlayCore::Instance().Rig().Position() + fromRig_;
    return {place.x, place.y, 0};
}

}  // namespace game

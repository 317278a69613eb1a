#pragma once
#include "engine/scene/Entity.h"
#include "engine/scene/Pool.h"

namespace engine {
class Camera;
}  // namespace engine

namespace game {

// The decorations of the older menus: triangles that come and go at two anchors, and the camera that shows them.
class MenuTouchEffect : public engine::Component {
public:
    engine::Ref<engine::Camera> touchCamera;
    engine::Ref<engine::Entity> triangle, leftSpawnTriangle, rightSpawnTriangle;

    void IETimeSpawn() { Start(SpawnTriangles()); }  // goes on until it is disabled
    DESCRIBED(MenuTouchEffect, touchCamera, triangle, leftSpawnTriangle, rightSpawnTriangle, IETimeSpawn)

private:
    void OnEnabled() override { Start(GuardCameraDepth()); }
    engine::Routine GuardCameraDepth() const;
    engine::Routine SpawnTriangles();
    engine::Pool pool_;
};

}  // namespace game

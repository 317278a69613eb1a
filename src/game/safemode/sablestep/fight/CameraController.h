#pragma once
#include "engine/scene/Entity.h"

namespace game::sablestep {

// Moves the camera to the player when a fight is over.
class CameraController final : public engine::Component {
public:
    engine::Vec3 zoomedOffset{0};  // from the camera to the player then
    float zoomSpeed = 1;           // units a second
    engine::Ref<engine::Entity> sablestep;

    void ZoomOnSablestep();
    DESCRIBED(CameraController, zoomedOffset, zoomSpeed, ZoomOnSablestep)

private:
    void OnCreated() override;
    void OnFrame() override;
    bool zooming = false;
    engine::Vec3 targetPosition{0};
    float lowerEdge_ = 0;  // of what the camera saw at first; there is nothing below
};

}  // namespace game::sablestep

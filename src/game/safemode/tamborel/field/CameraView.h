#pragma once
#include "engine/draw/Camera.h"
#include "engine/scene/Entity.h"

namespace game::tamborel {

// What a camera sees, in units. Heights of the field are given in percent from its lower edge.
struct CameraView {
    explicit CameraView(const engine::Camera& camera)
        : middle(camera.Owner().Position()), height(2 * camera.orthographicSize), width(height * camera.Aspect()) {}
    engine::Vec3 middle;
    float height, width;

    float Left() const { return middle.x - width / 2; }
    float HeightAt(float percent) const { return middle.y - height / 2 + height * percent / 100; }
};

}  // namespace game::tamborel

#pragma once
#include "engine/scene/Component.h"

namespace game::tabbyfray {

// Shakes the camera when its object lands: how strongly, and how long.
class CameraImpulse final : public engine::Component {
public:
    engine::Vec3 strength{0, 0.4f, 0};
    float seconds = 0.35f;
    void GenerateImpulse(float force) const { GenerateImpulse(strength * force); }
    void GenerateImpulse(engine::Vec3 velocity) const;
    DESCRIBED(CameraImpulse, strength, seconds)
};

}  // namespace game::tabbyfray

#pragma once
#include "engine/scene/Component.h"

namespace game::tabbyfray {

// Flies in an arch, as high as it must, and turns on its way. In physics it comes back to the height where it began, so
// whoever throws stands as high as his aim.
class ArrowProjectile final : public engine::Component {
public:
    engine::Vec3 targetPosition{0};
    float maxHeight = 5, speedModifier = 1;
    bool constantVelocity = false;  // evenly towards the target, raised in between
    float arrivalDistance = 0.1f;
    bool destroyOnArrival = true, startOnAwake = true;
    float rotationOffset = 60;  // degrees that it turns
    void StartMovement(engine::Vec3 targetPos);
    DESCRIBED(ArrowProjectile, targetPosition, maxHeight, speedModifier, constantVelocity, arrivalDistance,
              destroyOnArrival, startOnAwake, rotationOffset)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void Arrive();
    float g = 0, elapsedTime = 0, totalFlightTime = 0;
    engine::Vec2 launchVelocity{0}, startPosition{0};
    engine::Quat startRotation{1, 0, 0, 0}, targetRotation{1, 0, 0, 0};
    bool isMoving = false;
};

}  // namespace game::tabbyfray

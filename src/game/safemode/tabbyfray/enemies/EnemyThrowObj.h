#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// Thrown in an arch onto a target: the hero, unless it is set.
class EnemyThrowObj final : public engine::Component {
public:
    engine::Ref<engine::Entity> target;
    float maxHeight = 5;               // how high an even flight goes
    float flightSpeed = 1;             // tens of units a second
    bool usePhysicsSimulation = true;  // aims once; an even flight follows its target
    float gravity = 9.81f, arrivalThreshold = 0.05f;
    void StartMovement();
    DESCRIBED(EnemyThrowObj, target, maxHeight, flightSpeed, usePhysicsSimulation, gravity, arrivalThreshold)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    engine::Vec3 startPosition{0}, targetPosition{0}, launchVelocity{0};
    float totalFlightTime = 0, elapsedTime = 0;
    bool isMoving = false;
};

}  // namespace game::tabbyfray

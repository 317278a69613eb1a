/*
 * Carries a thrown object from where it starts to its target and destroys it there. StartMovement
 * fixes the flight time and launch velocity once; OnFrame then works out the position from the
 * elapsed time.
 */
#include "game/safemode/tabbyfray/enemies/EnemyThrowObj.h"

#include <cmath>
#include <numbers>

#include "game/safemode/tabbyfray/levels/GameSystemManager.h"

namespace game::tabbyfray {

using engine::Vec3;

void EnemyThrowObj::OnFirstFrame() {
    const GameSystemManager* system = GameSystemManager::instance();
    if (!target && system) target = system->tempAtkObj;
    if (target) StartMovement();
}

void EnemyThrowObj::StartMovement() {
    startPosition = Owner().Position();
    targetPosition = target->Position();
    // Height is left out, so the flight time depends on ground distance alone: 20 units at
    // flightSpeed 1 take 2 seconds.
    const Vec3 way = (targetPosition - startPosition) * Vec3(1, 0, 1);
    const float distance = glm::length(way);
    totalFlightTime = distance / (flightSpeed * 10);
    launchVelocity = Vec3(0);
    if (distance > 0.00001f) {
        // The rise makes up for the fall during the flight. Over 2 seconds to a level target it is
        // 9.81 * 4 / 2 = 19.62, a launch of 9.81 upwards.
        const float t = totalFlightTime, rise = targetPosition.y - startPosition.y + gravity * t * t / 2;
        launchVelocity = way / t + Vec3(0, rise / t, 0);
    }
    isMoving = true;
    elapsedTime = 0;
}

void EnemyThrowObj::OnFrame() {
    if (!isMoving || !target) return;
    targetPosition = target->Position();
    const float t = elapsedTime += engine::TheClock().delta;
    Vec3 at = startPosition + launchVelocity * t - Vec3(0, gravity * t * t / 2, 0);
    if (!usePhysicsSimulation) {
        const float part = totalFlightTime > 0 ? std::min(t / totalFlightTime, 1.0f) : 1;
        at = glm::mix(startPosition, targetPosition, part) +
             Vec3(0, maxHeight * std::sin(part * std::numbers::pi_v<float>), 0);
    }
    Owner().SetPosition(at);
    // A target that moved after the throw may never be met, so half as much time again ends the
    // flight as well.
    if (glm::distance(at, targetPosition) > arrivalThreshold && t < 1.5f * totalFlightTime) return;
    Owner().SetPosition(targetPosition);
    engine::Log(Owner().name + " 已精确命中目标位置");
    engine::Destroy(Owner());
}

}  // namespace game::tabbyfray

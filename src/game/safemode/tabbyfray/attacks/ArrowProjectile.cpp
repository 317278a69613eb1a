#include "game/safemode/tabbyfray/attacks/ArrowProjectile.h"

#include <cmath>

#include "engine/space/Space.h"
#include "game/safemode/tabbyfray/attacks/Flight.h"

namespace game::tabbyfray {

using engine::Vec2, engine::Vec3;

void ArrowProjectile::OnFirstFrame() {
    g = speedModifier * std::abs(engine::TheSpace().gravity.y);
    if (startOnAwake) StartMovement(targetPosition);
}
void ArrowProjectile::StartMovement(Vec3 targetPos) {
    targetPosition = targetPos;
    startPosition = Vec2(Owner().Position());
    const float peak = std::max(startPosition.y, targetPos.y) + 0.5f, h = std::max(maxHeight, peak);
    totalFlightTime = 2 * std::sqrt(2 * h / g);
    launchVelocity = {(targetPos.x - startPosition.x) / totalFlightTime, std::sqrt(2 * g * h)};
    isMoving = true;
    elapsedTime = 0;
    startRotation = Owner().Rotation();
    targetRotation = startRotation * engine::FromEuler({0, 0, rotationOffset});
}

void ArrowProjectile::OnFrame() {
    if (!isMoving) return;
    const float t = elapsedTime += engine::TheClock().delta;
    const float part = std::clamp(t / totalFlightTime, 0.0f, 1.0f);
    Vec3 at(startPosition + launchVelocity * t - Vec2(0, g * t * t / 2), 0);
    if (constantVelocity) {
        at = glm::mix(Vec3(startPosition, 0), targetPosition, part) + Vec3(0, 4 * maxHeight * part * (1 - part), 0);
    }
    Owner().SetPosition(at);
    Owner().SetRotation(glm::slerp(startRotation, targetRotation, part));
    if (glm::distance(Vec2(at), Vec2(targetPosition)) <= arrivalDistance || t >= 1.2f * totalFlightTime) Arrive();
}
void ArrowProjectile::Arrive() {
    engine::Log(Owner().name + " 已到达目标位置");
    isMoving = false;
    if (destroyOnArrival) DestroyLater(Owner(), 0.05);
}

}  // namespace game::tabbyfray

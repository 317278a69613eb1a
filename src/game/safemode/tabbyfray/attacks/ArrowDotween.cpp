#include "game/safemode/tabbyfray/attacks/ArrowDotween.h"

#include <cmath>

#include "engine/motion/TweenValue.h"

namespace game::tabbyfray {

using engine::Vec3;

static float AngleOf(Vec3 way) { return glm::degrees(std::atan2(way.y, way.x)); }

void ArrowDotween::OnFirstFrame() {
    if (startOnAwake) StartMovement(targetPosition);
}
void ArrowDotween::StartMovement(Vec3 targetPos) {
    StopMovement();
    targetPosition = targetPos;
    startPosition = last_ = Owner().Position();
    Vec3 middle = (startPosition + targetPos) / 2.0f;
    middle.y = maxHeight + std::max(startPosition.y, targetPos.y);
    movementTween = engine::FollowPath(Owner(), {startPosition, middle, targetPos}, duration)
                        .SetEase(easeType)
                        .OnUpdate({this, &ArrowDotween::LookAhead})
                        .OnComplete({this, &ArrowDotween::Arrive});
    Owner().SetLocalAngles({0, 0, AngleOf(targetPos - startPosition) + rotationOffset});
}
void ArrowDotween::LookAhead() {
    const Vec3 way = Owner().Position() - last_;
    last_ = Owner().Position();
    if (way != Vec3(0)) Owner().SetLocalAngles({0, 0, AngleOf(way)});
}
void ArrowDotween::Arrive() {
    engine::Log(Owner().name + " 已到达目标位置");
    Owner().SetPosition(targetPosition);
    if (destroyOnArrival) engine::Destroy(Owner());
}

}  // namespace game::tabbyfray

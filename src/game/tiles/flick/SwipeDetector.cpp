#include "game/tiles/flick/SwipeDetector.h"

namespace game {

SwipeResult SwipeDetector::EvaluateSwipe(engine::Vec2 from, engine::Vec2 to, FlickDirection required) const {
    const engine::Vec2 way = to - from;
    const float length = glm::length(way);
    if (length < minSwipeDistance_) return SwipeResult::InProgress;
    const float along = dot(way, GetDirectionVector(required)) / length;
    const float angle = length < 1e-15f ? 0 : glm::degrees(std::acos(std::clamp(along, -1.0f, 1.0f)));
    return angle <= directionTolerance_ ? SwipeResult::Success : SwipeResult::WrongDirection;
}

}  // namespace game

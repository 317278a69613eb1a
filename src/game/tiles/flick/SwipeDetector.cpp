#include "game/tiles/flick/SwipeDetector.h"

namespace game {

void SwipeDetector::StartDrag(engine::Vec2 screen, FlickDirection required) {
    required_ = GetDirectionVector(required);
    start_ = screen;
    isDragging_ = true;
}

SwipeResult SwipeDetector::ProcessDrag(engine::Vec2 screen, FlickDirection required) {
    if (isDragging_) return EvaluateSwipe(screen);
    StartDrag(screen, required);
    return SwipeResult::InProgress;
}

SwipeResult SwipeDetector::EvaluateSwipe(engine::Vec2 screen) const {
    const engine::Vec2 way = screen - start_;
    const float length = glm::length(way);
    if (length < minSwipeDistance_) return SwipeResult::InProgress;
    const float angle =
        length < 1e-15f ? 0 : glm::degrees(std::acos(std::clamp(dot(way, required_) / length, -1.0f, 1.0f)));
    return angle <= directionTolerance_ ? SwipeResult::Success : SwipeResult::WrongDirection;
}

}  // namespace game

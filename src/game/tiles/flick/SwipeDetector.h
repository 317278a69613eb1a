#pragma once
#include "engine/base/math/Math.h"
#include "game/tiles/flick/FlickDirection.h"

namespace game {

enum class SwipeResult : int { Undefined = 0, InProgress = 1, Success = 2, WrongDirection = 3 };

// Watches a finger from where it was put down until it has gone far enough to say in which direction.
class SwipeDetector {
public:
    static constexpr float SWIPE_DISTANCE_SCREEN_CONVERT_RATIO =
        50;  // of the screen's pixels for each unit of distance

    SwipeDetector(float minDistance, float toleranceDegrees)
        : minSwipeDistance_(minDistance * SWIPE_DISTANCE_SCREEN_CONVERT_RATIO), directionTolerance_(toleranceDegrees) {}

    void StartDrag(engine::Vec2 screen, FlickDirection required);
    SwipeResult ProcessDrag(engine::Vec2 screen, FlickDirection required);
    void EndDrag() { isDragging_ = false; }
    bool IsCurrentlyDragging() const { return isDragging_; }
    engine::Vec2 FlickStartScreenPosition() const { return start_; }

private:
    SwipeResult EvaluateSwipe(engine::Vec2 screen) const;
    float minSwipeDistance_, directionTolerance_;
    engine::Vec2 start_{0}, required_{0, 1};
    bool isDragging_ = false;
};

}  // namespace game

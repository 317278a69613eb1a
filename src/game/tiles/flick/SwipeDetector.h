#pragma once
#include "engine/base/math/Math.h"
#include "game/tiles/flick/FlickDirection.h"

namespace game {

enum class SwipeResult : int { Undefined = 0, InProgress = 1, Success = 2, WrongDirection = 3 };

// Says of a finger that has gone from one place to another whether that was the swipe that was asked for.
class SwipeDetector {
public:
    static constexpr float SWIPE_DISTANCE_SCREEN_CONVERT_RATIO =
        50;  // of the screen's pixels for each unit of distance

    SwipeDetector(float minDistance, float toleranceDegrees)
        : minSwipeDistance_(minDistance * SWIPE_DISTANCE_SCREEN_CONVERT_RATIO), directionTolerance_(toleranceDegrees) {}

    SwipeResult EvaluateSwipe(engine::Vec2 from, engine::Vec2 to, FlickDirection required) const;

private:
    float minSwipeDistance_, directionTolerance_;
};

}  // namespace game

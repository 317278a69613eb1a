#pragma once
#include "engine/base/math/Math.h"
#include "engine/input/Touch.h"

namespace game {

// What a handler of touches remembers of one finger.
struct TouchCover {
    explicit TouchCover(int finger) : fingerId(finger) {}
    engine::TouchPhase phase = engine::TouchPhase::Canceled;
    engine::Vec3 position{0};
    int fingerId;
};

}  // namespace game

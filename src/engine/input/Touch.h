#pragma once
#include "engine/base/math/Math.h"

namespace engine {

enum class TouchPhase : std::uint8_t { Began, Moved, Stationary, Ended, Canceled };
DESCRIBED_ENUM(TouchPhase, Began, Moved, Stationary, Ended, Canceled)

// What touches the screen; each is one finger to the game.
struct FingerSource {
    enum class Is : std::uint8_t { Mouse, Screen, Key, Script } is = Is::Mouse;
    std::int64_t number = 0;
    friend bool operator==(const FingerSource&, const FingerSource&) = default;
};

// A finger on the screen in this frame.
struct Touch {
    int finger = 0;  // the same from Began to Ended; the first finger is 0, and so is the mouse
    TouchPhase phase = TouchPhase::Began;
    Vec2 position{0};         // in the screen's pixels, from its lower left
    Vec2 moved{0};            // since the last frame
    std::uint32_t press = 0;  // tells this touch from earlier ones of the same finger
    FingerSource source;
    Vec2 from{0};      // where it came down
    double since = 0;  // and when, by the unscaled time
    bool Over() const { return phase >= TouchPhase::Ended; }
};

}  // namespace engine

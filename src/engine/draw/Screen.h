#pragma once
#include "engine/base/events/Event.h"
#include "engine/base/math/Math.h"

namespace engine {

// The phone's screen as the game knows it. The host sets it; cameras and canvases follow by the next frame.
struct Screen {
    int width = 1080, height = 2340;
    float dpi = 440;
    Rect safeArea{0, 0, 1080, 2340};  // what no notch or corner covers
    Rect shown{0, 0, 1080, 2340};     // where the window shows it, in the window's own pixels from its lower left
    Event<> changed;

    Vec2 Size() const { return {static_cast<float>(width), static_cast<float>(height)}; }
};

Screen& TheScreen();

}  // namespace engine

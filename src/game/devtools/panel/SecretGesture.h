#pragma once
#include "engine/base/math/Math.h"

namespace engine {
struct Touch;
}

namespace game {

// Counts the taps on a screen's hidden buttons, which are to be tapped in their order.
class TapSequence {
public:
    bool Tap(int index);  // whether all taps have been made by now
    void Reset() { *this = {}; }

private:
    std::vector<int> points = {10};  // taps that each button still wants
    int curIndex = 0;
};

// Recognises circles drawn with one finger: strokes without a sharp turn that come back to where they began. A second
// finger or a sharp turn begins the count anew; lifting the finger does not.
class CircleGesture {
public:
    int numOfCircleToShow = 10;
    bool Follow(const std::vector<engine::Touch>& touches, engine::Vec2 screen);  // once a frame; true: enough

private:
    void StartAnew();
    bool IsCircle(engine::Vec2 screen);
    std::vector<engine::Vec2> gestureDetector;  // points of the stroke
    int gestureCount = 0;
};

}  // namespace game

#pragma once
#include "engine/base/math/Math.h"

namespace game {

// A finger that rests on the screen while the field goes by: its place on the field rises with the camera.
class RestingFinger {
public:
    void Press(engine::Vec3 world);
    void MoveTo(engine::Vec2 screen) { screen_ = screen; }
    void Lift() { down_ = false; }
    bool IsDown() const { return down_; }
    engine::Vec3 Place() const;  // on the field, now
    // Where it would be if the camera neither zoomed nor shook. Points go by this place, or effects would change them.
    engine::Vec3 SteadyPlace() const;

private:
    engine::Vec2 screen_{0};
    engine::Vec3 fromRig_{0};  // where it came down
    bool down_ = false;
};

}  // namespace game

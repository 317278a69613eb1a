#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// Turns at an even pace.
class RotateObj final : public engine::Component {
public:
    bool isClockWise = true;
    float oneCircleTime = 1;
    float AnglesPerS() const { return (isClockWise ? -360.0f : 360.0f) / oneCircleTime; }
    DESCRIBED(RotateObj, isClockWise, oneCircleTime)

private:
    void OnFrame() override {
        const float turn = AnglesPerS() * engine::TheClock().delta;
        Owner().SetLocalAngles(Owner().LocalAngles() + engine::Vec3(0, 0, turn));
    }
};

}  // namespace game::tabbyfray

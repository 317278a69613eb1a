/*
 * Declares a looping scale animation, with its settings open to data and its timer and start
 * position private.
 */
#pragma once
#include "engine/motion/Curve.h"
#include "engine/scene/Component.h"

namespace game {

// A flame that stretches, and then swells.
class FireObj : public engine::Component {
public:
    // Seconds for the four quarters together; at zero or less the flame stands still.
    float cycleDuration = 2;
    // Replaces the object's own scale on the first frame.
    engine::Vec3 initialScale{1};
    engine::Curve scaleCurve = engine::Curve::Straight(0, 1);
    float yScaleMultiplier = 2, xyScaleMultiplier = 2;
    bool fixBottomPosition = true;

    void ResetAnimation();
    DESCRIBED(FireObj, cycleDuration, initialScale, (scaleCurve, Mark::Replaced), yScaleMultiplier, xyScaleMultiplier,
              fixBottomPosition, ResetAnimation)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    engine::Vec3 initialPosition{0};
    float timer = 0;
};

}  // namespace game

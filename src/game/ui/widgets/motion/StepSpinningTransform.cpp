/*
 * Waits, then turns by a full circle divided by _steps: 10 steps give 36 degrees each, negative if
 * clockwise. A count of 0 ends the routine.
 */
#include "game/ui/widgets/motion/StepSpinningTransform.h"

namespace game {

engine::Routine StepSpinningTransform::Spin() const {
    while (_steps > 0) {
        co_await engine::Seconds(_secondsPerStep);
        const float step = (_clockwise ? -360.0f : 360.0f) / static_cast<float>(_steps);
        Owner().SetLocalAngles(Owner().LocalAngles() + engine::Vec3(0, 0, step));
    }
}

}  // namespace game

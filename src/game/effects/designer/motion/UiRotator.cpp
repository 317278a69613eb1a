/*
 * Multiplies a small turn onto the local rotation each frame, by default 50 * 4 = 200 degrees a
 * second.
 */
#include "game/effects/designer/motion/UiRotator.h"

#include "engine/time/Clock.h"

namespace game {

using engine::TheClock;

void UiRotator::OnFrame() {
    // Normalized, since rounding errors would otherwise add up over the frames.
    Owner().SetLocalRotation(
        glm::normalize(Owner().LocalRotation() * engine::FromEuler(Direction * TheClock().delta * Speed * 4.0f)));
}

}  // namespace game

/*
 * Places the object on a sine wave about its position on the first frame, computed from the clock
 * so that no error adds up.
 */
#include "game/effects/designer/motion/SwayingObject.h"

#include "engine/time/Clock.h"
#include "game/effects/Showing.h"

namespace game {

using engine::TheClock;
using engine::Vec3;

void SwayingObject::OnFirstFrame() {
    startPos = Owner().LocalPosition();
    phaseOffset = EffectChance().Float(0, randomOffsetRange);
}

void SwayingObject::OnFrame() {
    // In radians: at frequency 1 a full sway takes about 6.28 seconds.
    const auto wave = static_cast<float>(std::sin(TheClock().time * frequency + phaseOffset));
    Owner().SetLocalPosition(startPos + Vec3(floatingX, floatingY, floatingZ) * amplitude * wave);
}

}  // namespace game

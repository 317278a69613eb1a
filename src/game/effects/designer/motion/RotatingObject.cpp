/*
 * Sets the angles from the clock instead of adding to them, with a random offset drawn on the
 * first frame.
 */
#include "game/effects/designer/motion/RotatingObject.h"

#include "engine/time/Clock.h"
#include "game/effects/Showing.h"

namespace game {

using engine::TheClock;
using engine::Vec3;

void RotatingObject::OnFirstFrame() { phaseOffset = EffectChance().Float(0, randomOffsetRange); }

void RotatingObject::OnFrame() {
    // At speed 30 with no offset, 13 seconds give 390, cut to 30.
    const auto degrees = static_cast<float>(std::fmod(TheClock().time * speed + phaseOffset, 360));
    Owner().SetLocalAngles(Vec3(rotateX, rotateY, rotateZ) * degrees);
}

}  // namespace game

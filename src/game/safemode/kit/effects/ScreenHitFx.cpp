/*
 * Plays the part of the hit effect between two given points in the given time, or nothing if no
 * effect is set.
 */
#include "game/safemode/kit/effects/ScreenHitFx.h"

#include "game/effects/designer/motion/TransformOverDuration.h"

namespace game::safemode {

void ScreenHitFx::Pulse(float from, float to, float seconds) const {
    constexpr bool kHolds = true;
    if (hitEffectPrefabScript) hitEffectPrefabScript->PulseFromTo(from, to, seconds, kHolds);
}

}  // namespace game::safemode

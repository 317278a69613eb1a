/*
 * Holds the targets at alphaOnHold while the pointer is down, and fades them to alphaDefault after
 * its release.
 */
#include "game/effects/designer/objects/ChangeColorOnHold.h"

#include "engine/time/Clock.h"
#include "game/effects/Showing.h"

namespace game {

void ChangeColorOnHold::OnFrame() {
    const bool held = PrimaryPointer::IsHeld();
    // Once the fade is over the alpha is no longer written, so other code may change it.
    if (!held && fadeOutDuration > 0 && fadeTimer >= fadeOutDuration) return;
    fadeTimer = held ? 0 : fadeTimer + engine::TheClock().delta;
    // With a fade of 1 second, 0.25 seconds after release give 0.25, and by default an alpha of
    // 0.625.
    const float back = held ? 0 : fadeOutDuration > 0 ? Clamp01(fadeTimer / fadeOutDuration) : 1;
    for (const auto& target : targetObjects) {
        if (engine::Color* color = ColorOf(target)) color->a = std::lerp(alphaOnHold, alphaDefault, back);
    }
}

}  // namespace game

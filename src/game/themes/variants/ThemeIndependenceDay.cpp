/*
 * Phase 1 starts the planes, with pauses of 5 to 14 seconds between plays, and phase 2 sets off
 * the fireworks.
 */
#include "game/themes/variants/ThemeIndependenceDay.h"

#include "game/themes/decor/FireworkShow.h"

namespace game {

void ThemeIndependenceDay::OnPhase(int phase) {
    if (phase == 1) PlayNowAndThen(planes, 5, 14);
    if (phase != 2) return;
    for (const auto& firework : fireworks) firework->ActiveEffect(minRandomFirework, maxRandomFirework);
}

}  // namespace game

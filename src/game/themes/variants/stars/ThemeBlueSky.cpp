/*
 * Phase 1 activates the birds and phase 3 the sea; other phases change nothing.
 */
#include "game/themes/variants/stars/ThemeBlueSky.h"

namespace game {

void ThemeBlueSky::OnPhase(int phase) {
    if (phase == 1) Show({birds});
    if (phase == 3) Show({waves, foam});
}

}  // namespace game

/*
 * Shows the leaves in phase 1 and the birds in phase 3; other phases change nothing.
 */
#include "game/themes/variants/stars/ThemeValley.h"

namespace game {

void ThemeValley::OnPhase(int phase) {
    if (phase == 1) Show({effectLeaves});
    if (phase == 3) Show({effectBirds});
}

}  // namespace game

/*
 * Deactivates its object on creation, without testing any condition.
 */
#include "game/effects/designer/motion/ShowSkipTextForFreeStart.h"

namespace game {

void ShowSkipTextForFreeStart::OnCreated() { Owner().SetActive(false); }

}  // namespace game

#pragma once
#include "game/social/account/NewConflictDataPopup.h"

namespace game {

// Writes a profile's name and totals into one side of a conflict popup.
void FillConflictSide(const NewConflictDataPopup::Side& side, PlayerDataModel& profile, int level);

}  // namespace game

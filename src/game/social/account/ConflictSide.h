#pragma once
#include "game/social/account/NewConflictDataPopup.h"

namespace game {

// Writes into one side of a conflict popup who a profile is, and what the player has in it.
void FillConflictSide(const NewConflictDataPopup::Side& side, PlayerDataModel& profile, LatePicture& picture);

}  // namespace game

#pragma once
#include "engine/base/DateTime.h"

namespace game {

// Which free offers the player has had.
struct GiveAwayRewardsData {
    int CountSongStart = 0;
    int ShowedCount = 0;
    int DeclineDayCount = 0;
    std::optional<engine::DateTime> CooldownDate;
    int LastSongIndex = -1;
    int LastThemeIndex = -1;
    DESCRIBED(GiveAwayRewardsData, CountSongStart, ShowedCount, DeclineDayCount, CooldownDate, LastSongIndex,
              LastThemeIndex)
};

}  // namespace game

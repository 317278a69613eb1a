/*
 * Picks how many songs a song pack offers on a given day.
 */
#include "game/config/features/RewardFeatures.h"

namespace game {

int SongPackRewardConfig::GetAmountSongOffer(int numDay) const {
    if (amountSongsOffer.empty()) return 0;
    // Entry 0 serves days without their own entry: with {2, 3, 4}, day 1 gives 3 and day 3 gives
    // 2.
    const bool hasDay = numDay >= 1 && static_cast<std::size_t>(numDay) < amountSongsOffer.size();
    return amountSongsOffer[hasDay ? static_cast<std::size_t>(numDay) : 0];
}

}  // namespace game

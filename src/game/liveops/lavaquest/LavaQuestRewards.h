#pragma once
#include "game/config/features/EventFeatures.h"

namespace game {

// What a leap has earned, for the message about it.
struct LavaQuestPopupRewardData {
    std::vector<LavaQuestRewardData> Rewards;  // coins; songs are named one by one
    std::vector<int> SongIds;
    bool Empty() const { return Rewards.empty() && SongIds.empty(); }
};

// "100" coins, "X2" songs.
std::string GetRewardDescription(const LavaQuestRewardData& reward);

}  // namespace game

#pragma once
#include "game/rewards/QuestPack.h"

namespace game {

enum class REWARD_FOR : int { WORD_HUNT = 0, MISSION = 1, INTERSTITIAL_ADS_REWARD_SONG4 = 2 };

// The data of RewardSongPopup2. Unused in the game.
struct RewardSongPopupData {
    std::vector<QuestReward> rewards = {};
    REWARD_FOR reward_for = REWARD_FOR::WORD_HUNT;
    std::string from = {};
};

}  // namespace game

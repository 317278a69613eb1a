#pragma once

namespace game {

// For RewardSongPackPopup.
struct RewardSongPackPopupData {
    bool bIsShowSongsReward = false;  // it follows a claim, and shows what that gave
    std::string from = {};
};

}  // namespace game

#pragma once

namespace game {

// The data of RewardSongPackPopup.
struct RewardSongPackPopupData {
    bool bIsShowSongsReward = false;  // it follows a claim, and shows what that gave
    std::string from = {};
};

}  // namespace game

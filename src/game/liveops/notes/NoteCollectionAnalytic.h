#pragma once
#include "engine/base/Prelude.h"

namespace game {

// Reports what the player does with the jar.
class NoteCollectionAnalytic {
public:
    NoteCollectionAnalytic();

    void LogShowFeaturePopup(const std::string& screen) const;
    void LogShowClaimPopup(const std::string& screen) const;
    void LogCloseFeaturePopup() const;
    void LogPlaySongInFeaturePopup() const;
    void LogAutoShowClaimPopup() const;
    void LogClaimReward() const;
    void LogClosePopupReward() const;
    void LogMileStoneCompleted(int completedAmount) const;
    void LogReward(const std::string& rewardType, const std::string& songId, const std::string& themeId) const;
    void UpdateUserPropertiesFSAds(bool state) const;
};

}  // namespace game

#include "game/liveops/notes/NoteCollectionAnalytic.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"

namespace game {

NoteCollectionAnalytic::NoteCollectionAnalytic() {
    MyFireBaseAnalytic::Instance().Whitelist.insert(
        {"notes_collection_active_show", "notes_collection_active_claim", "notes_collection_active_close",
         "notes_collection_active_play", "notes_collection_popup_show", "notes_collection_popup_claim",
         "notes_collection_popup_close", "notes_collection_milestone", "notes_collection_reward"});
}

void NoteCollectionAnalytic::LogShowFeaturePopup(const std::string& screen) const {
    AnalyticsHelper::LogNormalAnalytic("notes_collection_active_show", "screen", screen);
}
void NoteCollectionAnalytic::LogShowClaimPopup(const std::string& screen) const {
    AnalyticsHelper::LogNormalAnalytic("notes_collection_active_claim", "screen", screen);
}
void NoteCollectionAnalytic::LogCloseFeaturePopup() const {
    AnalyticsHelper::LogNormalAnalytic("notes_collection_active_close");
}
void NoteCollectionAnalytic::LogPlaySongInFeaturePopup() const {
    AnalyticsHelper::LogNormalAnalytic("notes_collection_active_play");
}
void NoteCollectionAnalytic::LogAutoShowClaimPopup() const {
    AnalyticsHelper::LogNormalAnalytic("notes_collection_popup_show");
}
void NoteCollectionAnalytic::LogClaimReward() const {
    AnalyticsHelper::LogNormalAnalytic("notes_collection_popup_claim");
}
void NoteCollectionAnalytic::LogClosePopupReward() const {
    AnalyticsHelper::LogNormalAnalytic("notes_collection_popup_close");
}
void NoteCollectionAnalytic::LogMileStoneCompleted(int completedAmount) const {
    AnalyticsHelper::LogAnalyticDic("notes_collection_milestone", {{"milestone_count", completedAmount}});
}
void NoteCollectionAnalytic::LogReward(const std::string& rewardType, const std::string& songId,
                                       const std::string& themeId) const {
    AnalyticsHelper::LogAnalyticDic("notes_collection_reward",
                                    {{"reward", rewardType}, {"song_id", songId}, {"theme_id", themeId}});
}
void NoteCollectionAnalytic::UpdateUserPropertiesFSAds(bool state) const {
    AnalyticsHelper::AddFirebaseUserProperties("nc_no_fs", state ? "true" : "false");
}

}  // namespace game

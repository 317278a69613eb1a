#include "game/session/course/PlayEntry.h"

#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/FeatureTrackers.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/home/SmoothSwichScene.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/popups/MessagePopup.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

constexpr const char* kPerfectAreaShown = "PREF_PERFECT_AREA_AP_ONBOARDING_SHOWN";

auto RecordOf(const ConfigSongDataItem& song) { return PlayerDataService::Instance().GetSongData(&song); }

bool WasUnlockedByVideo(const ConfigSongDataItem& song) {
    const auto record = RecordOf(song);
    return record && record->IsAdReward();
}

}  // namespace

void PlayEntry::LeaveMenusBehind() {
    SmoothSwichScene::Instance().Show(false, 0.2f);
    if (SSSceneManager* stack = SSSceneManager::Instance()) stack->DestroyInactiveScenes({stack->TopScene()});
    if (SV_Root* views = SV_Root::Known(); views && views->CurrentPopup() == "RewardSongPopup2") views->Close();
}

void PlayEntry::CompleteRecord(const ConfigSongDataItem& song) {
    if (const auto record = RecordOf(song); record && record->scoreMult == 0) record->scoreMult = record->score;
}

void PlayEntry::RememberBest(const ConfigSongDataItem& song) {
    GlobalService& global = GlobalService::Instance();
    const auto record = RecordOf(song);
    const bool isMultiplied = MultiplierSystem::Instance().IsUsingMultiplier();
    global.lastHighscore = !record ? 0 : isMultiplied ? record->scoreMult : record->score;
    global.lastFriendRank = -1;
}

void PlayEntry::RecordSong(const ConfigSongDataItem& song) {
    PlayerDataService& player = PlayerDataService::Instance();
    player.UpdateRealRewardAdsWhenPlaySong();
    if (!GlobalService::Instance().IsLavaQuestMode()) {
        player.GetPlayerData().UpdateSongDataScore(song.id, 0, 0, 0, WasUnlockedByVideo(song), song.zrmID);
    }
    player.Save();
}

void PlayEntry::OfferPerfectArea() {
    engine::Preferences& kept = engine::ThePreferences();
    if (!ABTestManager::IsABPerfectLineOptimization() || kept.Int(kPerfectAreaShown) == 1) return;
    const int wanted = ABTestManager::abPerfectLineOptimization().numSongsToOnboardingAP;
    if (AnalyticsHelper::GetAccumulatedCount("song_ap") < wanted) return;
    kept.SetInt(kPerfectAreaShown, 1);
    kept.Save();
    PerfectAreaEventTracking::LogPerfectZonePopupShown();
    SV_Root::Instance().LoadPopup(PopupID::PerfectAreaOnboardingPopup, MessagePopup::MessagePopupData());
}

}  // namespace game

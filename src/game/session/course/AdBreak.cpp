#include "game/session/course/AdBreak.h"

#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/player/GlobalService.h"
#include "game/rewards/ProgressionFSReward.h"
#include "game/session/progress/GameplayProgressBar.h"

namespace game {

// Whichever comes first ends it: the network's word, or the end of the helper's flow.
engine::Task<> AdBreak::ShowInterstitial() {
    isShowing_ = true;
    AdHelper::eventHook() += {this, &AdBreak::OnAdsEvent};
    AdHelper::StartCoroutine_ShowFullAds("gameplay", {this, &AdBreak::End});
    co_await engine::Until([this] { return !isShowing_; });
    AdHelper::eventHook() -= {this, &AdBreak::OnAdsEvent};
}

void AdBreak::OnAdsEvent(const AdsEvent& event) {
    using enum AdsEventType;
    if (event.type == INTER_SHOW_FAILED || event.type == INTER_CLOSE || event.type == INTER_SHOW_NOTREADY) End();
}

engine::Task<> AdBreak::ShowEndlessModeAd() {
    GlobalService& global = GlobalService::Instance();
    const GameConfigFirebase& config = ConfigManager::Instance().GameConfigsFrb();
    if (global.playmode == GAME_PLAY_MODE::WEEKLY_CHALLENGE) co_return;
    if (config.ad_song_fail.isFSAdType() && !global.isShowFSAdsEndGameMode()) co_return;
    if (config.GetFSCommercialBreakType() != FSCommercialBreakType::OLD && progressionFSReward) {
        co_await ShowProgression();
    } else {
        AnalyticsHelper::LogScreenView("endless_mode");
        co_await ShowInterstitial();
    }
}

// The break shows a bar of its own where the song's bar is.
engine::Task<> AdBreak::ShowProgression() {
    const engine::Ref<GameplayProgressBar> bar =
        engine::TheWorld().FindAny<GameplayProgressBar>(engine::Inactive::Include);
    if (bar) bar->Owner().SetActive(false);
    isShowing_ = true;
    progressionFSReward->ShowProgressionFS(true, {this, &AdBreak::End}, true, "fs_progression_endless", "endless");
    co_await engine::Until([this] { return !isShowing_; });
    if (bar) bar->Owner().SetActive(ConfigManager::Instance().GameConfigsFrb().enableStarCrownBar);
}

}  // namespace game

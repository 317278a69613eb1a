// Interstitials: whether one is due, and its way to the screen.
#include "engine/base/text/ParseNumber.h"
#include "game/ads/AdHelper.h"
#include "game/ads/AdsAnalyticsHelper.h"
#include "game/ads/InterstitialBreakPopup.h"
#include "game/ads/mediation/AdsV2.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"

namespace game {
namespace {

const GameSpinoffConfig& Pacing() {
    ConfigManager& configs = ConfigManager::Instance();
    return configs.spinoffConfig ? *configs.spinoffConfig : configs.GameConfigsFrb().spinoffConfig;
}

AdHelper::Action OnlyOnce(AdHelper::Action action) {
    return [held = std::make_shared<AdHelper::Action>(std::move(action))] {
        if (const AdHelper::Action due = std::exchange(*held, nullptr)) due();
    };
}

}  // namespace

// ---------------------------------------------------------------- pacing

int AdHelper::AdsIntervalOption() {
    std::optional<int>& option = Instance().adsIntervalOption_;
    if (!option) option = AbtestController::Instance().GetOptionAb("AB_ADS_INTERVAL");
    return *option;
}

bool AdHelper::IsActiveABShowFullAdsUniqueSong() {
    AdHelper& self = Instance();
    if (!self.uniqueSongOption_) {
        constexpr const char* kTest = "AB_SHOW_FULLADS_UNIQUE_SONG";
        const AbtestController& tests = AbtestController::Instance();
        const auto& rule = ConfigManager::Instance().GameConfigsFrb().defaultConfig.showFullAdsUniqueSongConfig;
        self.uniqueSongOption_ = tests.GetOptionAb(kTest);
        self.uniqueSongsWanted_ = engine::ParseNumber<int>(tests.GetDataOptionAb(kTest)).value_or(rule.number);
        self.isUniqueSongRuleOn_ = *self.uniqueSongOption_ >= 0 || rule.enable;
    }
    return self.isUniqueSongRuleOn_;
}

bool AdHelper::IsBeginner() {
    const int songStarts = AnalyticsHelper::GetAccumulatedCount("me_start", 1) - 1;
    return Pacing().me_start15_ads && songStarts <= ABTestManager::ABTestNoISNumMeStart();
}

bool AdHelper::HasPlayedEnoughSongs() {
    if (IsBeginner()) return false;
    return !IsActiveABShowFullAdsUniqueSong() || GlobalService::GetSongStartUnique(false) >= uniqueSongsWanted_;
}

bool AdHelper::IsInterstitialDue() {
    AdHelper& self = Instance();
    const int interval = Pacing().ISAdsInterval;
    return !PlayerDataService::Instance().GetRemoveFullAdsNoLimmit() && self.HasPlayedEnoughSongs() &&
           engine::TheClock().Real() - self.lastTimeISAdsShown >= interval && !self.isInterstitialUnderWay_ &&
           !AdsV2::Api().showingAds() && !IsShowing();
}

bool AdHelper::CanRetryShowAds() {
    return !PlayerDataService::Instance().GetRemoveFullAdsNoLimmit() &&
           (SceneManager::CurrentScene() == Scenes::ResultUI || SceneManager::Instance().needAds);
}

// ---------------------------------------------------------------- showing

engine::Task<> AdHelper::ShowFullAds(Action showPromotion, std::string /*location*/, Action completeCallBack) {
    return Instance().RunInterstitial(std::move(showPromotion), OnlyOnce(std::move(completeCallBack)));
}

void AdHelper::StartCoroutine_ShowFullAds(const std::string& location, Action onClose) {
    ShowFullAds({}, location, std::move(onClose));
}

engine::Task<> AdHelper::ShowFSAdsForReward(Action showPromotion, std::string location) {
    return Instance().RunInterstitialForReward(OnlyOnce(std::move(showPromotion)), std::move(location));
}

engine::Task<> AdHelper::RunInterstitial(Action showPromotion, Action completeCallBack) {
    LogV2::Log("log_config", "AdHelper ShowFullAds Callled");
    if (!IsInterstitialDue()) co_return completeCallBack();
    AnalyticsHelper::LogAdsFullStateEvent(true);
    if (AdsV2::Api().nAdsCached() < 1) {
        AdsV2::Api().TriggerHookInterShowNotReady();
        co_return completeCallBack();
    }
    isInterstitialUnderWay_ = true;
    co_await InterstitialBreakHandler::Instance().ShowPopup(completeCallBack);
    const bool wasSeen = co_await ShowAndWait();
    InterstitialBreakHandler::Instance().ClosePopup();
    if (!wasSeen && showPromotion) showPromotion();
    completeCallBack();
}

engine::Task<> AdHelper::RunInterstitialForReward(Action showPromotion, std::string location) {
    LogV2::Log("log_config", "AdHelper ShowFullAds Callled");
    if (!IsInterstitialDue()) co_return showPromotion();
    AnalyticsHelper::LogAdsFullStateEvent(true);
    AdsAnalyticsHelper::LastedFullAdsLocation() = location;
    if (AdsV2::Api().nAdsCached() < 1) {
        showPromotion();
        co_return AdsV2::Api().TriggerHookInterShowNotReady();
    }
    if (!co_await ShowAndWait()) showPromotion();
}

engine::Task<bool> AdHelper::ShowAndWait() {
    const int closedBefore = interstitialsClosed;
    isInterstitialUnderWay_ = true;
    if (!AdsV2::Api().showingAds() && !IsShowing()) {  // another ad may have begun during the break
        AdsV2::Api().Inter_Show(&CanRetryShowAds);
        while (AdsV2::Api().showingAds() && interstitialsClosed == closedBefore) co_await engine::NextFrame();
    }
    isInterstitialUnderWay_ = false;
    co_return interstitialsClosed != closedBefore;
}

void AdHelper::GMAds() { AdsV2::Api().Inter_Show(&CanRetryShowAds); }
void AdHelper::GMIronAds() { AdsV2::Api().Inter_Show(); }

}  // namespace game

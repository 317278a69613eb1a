#include "game/ads/AdsHelperV2.h"

#include "engine/base/DateTime.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/files/Preferences.h"
#include "engine/host/ScreenTurn.h"
#include "game/ads/AdHelper.h"
#include "game/ads/AdsAnalyticsHelper.h"
#include "game/ads/InterstitialBreakPopup.h"
#include "game/ads/appopen/AppOpenAdController.h"
#include "game/ads/mediation/AdsV2.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/MainGame.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/AdFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/KeptDate.h"
#include "game/kit/Singleton.h"
#include "game/kit/utilities/Contains.h"
#include "game/player/PlayerDataService.h"
#include "game/sdk/GeoLocationManager.h"
#include "platform/ads/AdNetwork.h"

namespace game {
namespace {

constexpr float kLaunchAdPatience = 5;  // seconds

const OpenAppAdModel& OpenAdSettings() { return ConfigManager::Instance().GameConfigsFrb().open_app_ad; }

// A song waits for a tap when the player comes back. But small games go on behind an ad, and so does the time of a
// question after a miss or a round.
bool GoesOnBehindAds() {
    if (!MainGame::IsThere()) return true;
    const auto* play =
        SceneManager::CurrentScene() == Scenes::GamePlay ? engine::TheWorld().FindAny<GamePlayCore>() : nullptr;
    return play && (play->isEnded || play->isEndLastTile);
}

}  // namespace

const TovAdsV2Config& AdsHelperV2::GetAdsConfig(bool refresh) {
    if (refresh || !adsConfig_) {
        adsConfig_ = ReadSection<TovAdsV2Config>(ConfigManager::Instance().GameConfigsFrb().adsConfig);
    }
    return *adsConfig_;
}

void AdsHelperV2::Init() {
    SetUpCore(true);
    AdHelper::AdsIntervalOption();
    InterstitialBreakHandler::Instance().InterstialBreakInit();
    platform::TheAdNetwork().Set("privacy.mode", "mixed");
    platform::TheAdNetwork().Set("user.nonbehavioral", "false");
    if (OpenAdSettings().bIsEnableAdOpenApp) AppOpenAdController::Instance().Init();
}

void AdsHelperV2::InitWithoutChecking() {
    SetUpCore(false);
    if (enableBanner_) AdsV2::Api().Banner_Request();
}

void AdsHelperV2::SetUpCore(bool refresh) {
    AdsV2Config config = GetAdsConfig(refresh).ForCountry(GeoLocationManager::Instance().GetCountryCode());
    AdsV2& core = AdsV2::Api();
    if (core.isInited()) {
        core.RefreshAdsNetworks(config);
    } else {
        AdHelper::Instance();  // created now, so that they hear the first event
        Owner().GetOrAdd<AdsAnalyticsHelper>();
        core.InitAdsNetworks(std::move(config));
        core.canRequestValidater = &CanRequestAds;
        AdsV2::eventHook() -= {this, &AdsHelperV2::HandleEvent};
        AdsV2::eventHook() += {this, &AdsHelperV2::HandleEvent};
    }
    OnEnableBannerChanged(enableBanner_ = IsActiveBannerAds());
}

bool AdsHelperV2::CanRequestAds() {
    const Scenes scene = SceneManager::CurrentScene();
    return scene != Scenes::GamePlay && scene != Scenes::GamePlayOnline;
}

void AdsHelperV2::HandleEvent(const AdsEvent& event) {
    if (event.type == AdsEventType::INTER_CLOSE || event.type == AdsEventType::REWARD_ADS_CLOSE) {
        StartStep(RestoreOrientation());
    }
}

// Turns the screen back, which an ad may have turned.
engine::Routine AdsHelperV2::RestoreOrientation() {
    co_await engine::NextFrame();
    co_await engine::Seconds(0.25);
    engine::ScreenTurn::TurnBack();
}

// ---------------------------------------------------------------- banners

bool AdsHelperV2::IsActiveBannerAds() { return Singleton::FeatureConfig().Banner.IsEnabled(); }

void AdsHelperV2::ShowBanner(std::string_view /*from*/, std::string_view /*location*/, bool force) {
    if (force && IsActiveBannerAds()) AdsV2::Api().Banner_Show();
}

void AdsHelperV2::PlaceBanner(bool atTop) { platform::TheAdNetwork().banner.Place(atTop); }

void AdsHelperV2::HideBanner(bool force) {
    if (AdsV2* core = AdsV2::GetInstance(false); force && core) core->Banner_Hide();
}

bool AdsHelperV2::CheckShowBanner(std::string_view location) {
    if (!IsActiveBannerAds()) return false;
    if (Contains(Singleton::FeatureConfig().Banner.Config().QuietLocations, location)) return false;
    const AdsHelperV2& self = Instance();
    return self.listLocation.empty() ? !self.bannerLocationBlackList.contains(location)
                                     : self.listLocation.contains(location);
}

// ---------------------------------------------------------------- app-open ads

bool AdsHelperV2::IsActiveAdOpenApp() {
    const OpenAppAdModel& settings = OpenAdSettings();
    if (!settings.bIsEnableAdOpenApp) return false;
    engine::Preferences& kept = engine::ThePreferences();
    const engine::DateTime now = engine::DateTime::Now();
    auto firstDay = engine::ParseNumber<std::int64_t>(kept.Text(DAY_DIFF_AD_OPEN_APP));
    if (!firstDay) {
        firstDay = (now + engine::TimeSpan::FromDays(settings.numDayAdOpenShow)).ticks;
        kept.SetText(DAY_DIFF_AD_OPEN_APP, std::to_string(*firstDay));
        kept.Save();
    }
    if (engine::DateTime date{*firstDay};
        MendKeptDate(date, now, engine::TimeSpan::FromDays(std::max(settings.numDayAdOpenShow, 0)))) {
        firstDay = date.ticks;
        kept.SetText(DAY_DIFF_AD_OPEN_APP, std::to_string(date.ticks));
    }
    return now.ticks >= *firstDay &&
           AnalyticsHelper::GetAccumulatedCount("me_start", 0) >= settings.numMeStartAdOpenShow &&
           kept.Int("GAME_OPEN_SESSION_COUNT") >= settings.fromAppOpen &&
           !PlayerDataService::Instance().GetRemoveFullAdsNoLimmit();
}

bool AdsHelperV2::CanShowAppOpenAds() {
    const AppOpenAdController& controller = AppOpenAdController::Instance();
    if (controller.IsAdShowing() || controller.TimeDiffFromLastShow() < 1 || !IsActiveAdOpenApp()) return false;
    if (GoesOnBehindAds()) return false;
    if (OpenAdSettings().bIsShowOpenAdsAll) return true;
    return OpenAdSettings().bIsShowOpenAdsWithRule && !AdsV2::Api().showingAds() &&
           !controller.IsBackgroundWhenShowingAds();
}

void AdsHelperV2::ShowAppOpenAds() {
    if (IsActiveAdOpenApp()) Instance().StartStep(C_ShowAppOpenAds());
}

engine::Routine AdsHelperV2::C_ShowAppOpenAds() {
    engine::Log("AppOpenAd => C_ShowAppOpenAds called");
    for (float left = kLaunchAdPatience; left > 0 && !AppOpenAdController::Instance().IsAdAvailable();) {
        co_await engine::NextFrame();
        left -= engine::TheClock().delta;
    }
    co_await engine::EndOfFrame();
    // The player may have begun a song or a small game meanwhile.
    if (CanRequestAds() && !GoesOnBehindAds()) AppOpenAdController::Instance().ShowAppOpenAd();
}

}  // namespace game

#include "game/ads/appopen/AppOpenAdController.h"

#include <fmt/format.h>

#include "game/ads/AdsHelperV2.h"
#include "game/ads/appopen/AppOpenAdSources.h"
#include "game/ads/mediation/AdManager.h"
#include "game/ads/mediation/AdsV2.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/logging/LogV2.h"

namespace game {

void AppOpenAdComposition::Init() {
    primary_.Init();
    fallback_.Init();
}

void AppOpenAdComposition::Destroy() {
    primary_.Destroy();
    fallback_.Destroy();
}

void AppOpenAdComposition::Show() {
    LogV2::Log(
        fmt::format("[AppOpenAd][AppOpenAdComposition] => Show called with IsAdAvailable() = {} IsAdShowing() = {}",
                    IsAdAvailable(), IsAdShowing()));
    if (!IsAdAvailable()) return LogV2::Log("[AppOpenAd][AppOpenAdComposition] => Show app open ad not available");
    if (IsAdShowing()) return;
    shownAt_ = engine::TheClock().Real();
    (primary_.IsAdAvailable() ? primary_ : fallback_).Show();
}

double AppOpenAdComposition::TimeDiffFromLastShow() const {
    return shownAt_ ? engine::TheClock().Real() - *shownAt_ : kNeverShown;
}

void AppOpenAdController::Init() {
    const OpenAppAdModel& settings = ConfigManager::Instance().GameConfigsFrb().open_app_ad;
    if (!settings.bIsEnableAdOpenApp || appOpenAd_) return;
    IAppOpenAd& network = Owner().GetOrAdd<AdMobAppOpenAd>();
    IAppOpenAd& image = Owner().GetOrAdd<InterstitialImageAppOpenAd>();
    IAppOpenAd* provided = AdManager::Instance().AdProvider().AppOpenAd();
    const bool isShowFs = settings.GetOpenAppAdType() == OpenAppAdType::interstitial;
    LogV2::Log(fmt::format("[AppOpenAd][AppOpenAdController] Init isShowFs: {}, open_app_ad.GetOpenAppAdType(): {}",
                           isShowFs ? "True" : "False", isShowFs ? "interstitial" : "app_open_ad"));
    if (isShowFs) composition_.emplace(image, provided ? *provided : network);
    else if (provided) composition_.emplace(*provided, network);
    appOpenAd_ = composition_ ? &*composition_ : &network;
    appOpenAd_->Init();
}

void AppOpenAdController::ShowAppOpenAd() {
    if (appOpenAd_) appOpenAd_->Show();
}

double AppOpenAdController::TimeDiffFromLastShow() const {
    return appOpenAd_ ? appOpenAd_->TimeDiffFromLastShow() : IAppOpenAd::kNeverShown;
}

void AppOpenAdController::OnAppPaused() { isBackgroundWhenShowingAds_ = AdsV2::Api().showingAds(); }

engine::Routine AppOpenAdController::ShowOnReturn() {
    co_await engine::NextFrame();
    if (AdsHelperV2::CanShowAppOpenAds()) ShowAppOpenAd();
    isBackgroundWhenShowingAds_ = false;
}

}  // namespace game

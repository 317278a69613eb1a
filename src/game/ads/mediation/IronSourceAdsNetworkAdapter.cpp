#include "game/ads/mediation/IronSourceAdsNetworkAdapter.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "game/ads/AdRevenue.h"
#include "game/ads/AdsHelperV2.h"
#include "game/ads/mediation/AdsV2.h"
#include "game/app/boot/CMPWrapper.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/utilities/Contains.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/sdk/SDKLogger.h"
#include "platform/ads/AdNetwork.h"
#include "platform/analytics/AnalyticsKits.h"

namespace game {
namespace {

using platform::AdKind;
using platform::FullScreenAd;
using platform::TheAdNetwork;

constexpr const char* kProviderIdInConsent = "2878";
constexpr double kBannerRetrySeconds = 5;

bool IsTestSuiteOn() { return engine::ThePreferences().Int("gm_ironsource_test_suite") == 1; }

AdsError ErrorOf(const platform::AdError& error) { return {error.code, error.message, FullScreenAd::kSource}; }

}  // namespace

bool IronSourceAdsNetworkAdapter::IsInterstitial(std::string_view adUnit) const {
    return adUnit == platform::AdUnitName(AdKind::Interstitial);
}
bool IronSourceAdsNetworkAdapter::IsRewarded(std::string_view adUnit) const {
    return adUnit == platform::AdUnitName(AdKind::Rewarded);
}
bool IronSourceAdsNetworkAdapter::IsBanner(std::string_view adUnit) const {
    return adUnit == platform::AdUnitName(AdKind::Banner);
}

// ---------------------------------------------------------------- start

// The text is "VERSION~ids with consent~ids that were only disclosed", the ids joined by dots.
bool IronSourceAdsNetworkAdapter::HasConsent() {
    const std::string text = engine::ThePreferences().Text("IABTCF_AddtlConsent");
    if (text.empty()) return CMPWrapper::Instance().ConsentCheckPassed();
    const std::vector<std::string> parts = engine::Split(text, "~");
    return Contains(engine::Split(parts[parts.size() > 1 ? 1 : 0], "."), std::string(kProviderIdInConsent));
}

void IronSourceAdsNetworkAdapter::DoInit() {
    const platform::AdNetwork& sdk = TheAdNetwork();
    sdk.Set("client_side_callbacks", "true");
    if (IsTestSuiteOn()) {
        sdk.Set("is_test_suite", "enable");
        sdk.Set("adapters_debug", "true");
        sdk.Set("integration", "validated");
    }
    sdk.Set("track_network_state", "true");
    sdk.Set("manual_load_rewarded", "true");
    for (const char* receiver : {"consent", "ad_quality_consent"}) sdk.Set(receiver, HasConsent() ? "true" : "false");
    TheAdNetwork().Init(Singleton::GameInfo().IronSourceAppKey(),
                        {this, &IronSourceAdsNetworkAdapter::OnSDKInitCompleted});
}

void IronSourceAdsNetworkAdapter::OnSDKInitCompleted() {
    AdsNetworkBase::OnSDKInitCompleted();
    if (IsTestSuiteOn()) TheAdNetwork().LaunchTestSuite();
    for (const std::string sdk : {ID, "Ad Quality"}) SDKLogger::ShowLog(sdk, {"status: success"});
    StartStep(NameTheUser());
    SetUpBanners();
    SetUpInterstitials();
    SetUpRewardedVideos();
}

engine::Routine IronSourceAdsNetworkAdapter::NameTheUser() {
    constexpr const char* kKey = "pseudoID";
    std::string pseudoID = engine::Trim(engine::ThePreferences().Text(kKey));
    if (pseudoID.empty()) pseudoID = co_await platform::AnalyticsKit::AppInstanceId();
    if (pseudoID.empty()) co_return;
    TheAdNetwork().Set("user_id", "FRB-" + pseudoID);
    engine::ThePreferences().SetText(kKey, pseudoID);
}

void IronSourceAdsNetworkAdapter::OnAppPaused() { TheAdNetwork().Set("paused", "true"); }
void IronSourceAdsNetworkAdapter::OnAppResumed() { TheAdNetwork().Set("paused", "false"); }

void IronSourceAdsNetworkAdapter::OnImpression(const platform::AdImpression& impression) {
    AdRevenue::ReportMediated(impression);
}

// ---------------------------------------------------------------- interstitials

void IronSourceAdsNetworkAdapter::SetUpInterstitials() {
    interstitial_ =
        std::make_shared<FullScreenAd>(AdKind::Interstitial, Singleton::GameInfo().IronSourceInterstitialAdUnitId());
    const auto forward = [this](engine::Event<>& from, void (AdsNetworkBase::*to)()) {
        from += {*this, [this, to] {
                     fullAdSource = FullScreenAd::kSource;
                     (this->*to)();
                 }};
    };
    forward(interstitial_->loaded, &AdsNetworkBase::Inter_OnRequestSuccess);
    forward(interstitial_->displayed, &AdsNetworkBase::Inter_OnAdsOpen);
    forward(interstitial_->infoChanged, &AdsNetworkBase::Inter_OnShowSucess);
    forward(interstitial_->clicked, &AdsNetworkBase::Inter_OnAdsClick);
    forward(interstitial_->closed, &AdsNetworkBase::Inter_OnAdsClosed);
    interstitial_->loadFailed += {*this, [this](const platform::AdError& e) { Inter_OnRequestFail(ErrorOf(e)); }};
    interstitial_->displayFailed += {*this, [this](const platform::AdError& e) { Inter_OnShowFail(ErrorOf(e)); }};
    interstitial_->paid += {this, &IronSourceAdsNetworkAdapter::OnImpression};
}

bool IronSourceAdsNetworkAdapter::Inter_HasCached() const { return interstitial_ && interstitial_->IsAdReady(); }

bool IronSourceAdsNetworkAdapter::Inter_Request() {
    if (!AdsNetworkBase::Inter_Request()) return false;
    interstitial_->LoadAd();
    return true;
}

bool IronSourceAdsNetworkAdapter::Inter_Show() {
    Inter_OnBeforeShow();
    if (!AdsNetworkBase::Inter_Show()) return false;
    interstitial_->ShowAd(config->interPlacement);
    return true;
}

// ---------------------------------------------------------------- rewarded videos

void IronSourceAdsNetworkAdapter::SetUpRewardedVideos() {
    rewarded_ = std::make_shared<FullScreenAd>(AdKind::Rewarded, Singleton::GameInfo().IronSourceRewardedAdUnitId());
    rewarded_->loaded += {*this, [this] {
                              videoAdSource = FullScreenAd::kSource;
                              RewardAds_OnRequestSuccess();
                              rewardedRetryAttempt_ = 0;
                          }};
    rewarded_->displayed += {*this, [this] {
                                 rewardReceived_ = false;
                                 RewardAds_OnAdsOpen();
                                 RewardAds_OnShowSuccess();
                             }};
    rewarded_->rewarded += {*this, [this] {
                                rewardReceived_ = true;
                                RewardAds_OnReceiveReward();
                            }};
    rewarded_->loadFailed += {this, &IronSourceAdsNetworkAdapter::OnRewardedLoadFailed};
    rewarded_->clicked += {*this, [this] { RewardAds_OnAdsClick(); }};
    rewarded_->closed += {this, &IronSourceAdsNetworkAdapter::OnRewardedClosed};
    rewarded_->displayFailed += {*this, [this](const platform::AdError& e) { RewardAds_OnShowFail(ErrorOf(e)); }};
    rewarded_->paid += {this, &IronSourceAdsNetworkAdapter::OnImpression};
    LoadRewarded();
}

void IronSourceAdsNetworkAdapter::LoadRewarded() {
    RewardAds_IsRequesting = true;
    rewarded_->LoadAd();
}

bool IronSourceAdsNetworkAdapter::RewardAds_Request() {
    if (!AdsNetworkBase::RewardAds_Request()) return false;
    rewardedRetryAttempt_ = 0;
    LoadRewarded();
    return true;
}

void IronSourceAdsNetworkAdapter::OnRewardedLoadFailed(const platform::AdError&) {
    RewardAds_RequestFailed();
    if (!DeviceUtils::HasInternet()) {
        StartStep(ReloadOnceOnline());
        return;
    }
    if (++rewardedRetryAttempt_ > MAX_RETRY_ATTEMPT) {
        RewardAds_IsRequesting = false;
        return;
    }
    StartStep(ReloadRewarded(1 << rewardedRetryAttempt_));
    videoAdSource.clear();
}

engine::Routine IronSourceAdsNetworkAdapter::ReloadRewarded(double delay) {
    co_await engine::RealSeconds(delay);
    LoadRewarded();
}

engine::Routine IronSourceAdsNetworkAdapter::ReloadOnceOnline() {
    videoAdSource.clear();
    co_await engine::Until(&DeviceUtils::HasInternet);
    rewardedRetryAttempt_ = 0;
    LoadRewarded();
}

void IronSourceAdsNetworkAdapter::OnRewardedClosed() {
    RewardAds_OnVideoEnded();
    // It is not the player's fault when the ad-quality service ends a video.
    if (!rewardReceived_ && AdsV2::Api().WasForceClosedByAppHarbr()) RewardAds_OnReceiveReward();
    RewardAds_OnAdsClosed();
    LoadRewarded();
}

void IronSourceAdsNetworkAdapter::RewardAds_OnShowFail(const MaybeAdsError& error) {
    AdsNetworkBase::RewardAds_OnShowFail(error);
    LoadRewarded();
}

bool IronSourceAdsNetworkAdapter::RewardAds_HasCached() const { return rewarded_ && rewarded_->IsAdReady(); }

bool IronSourceAdsNetworkAdapter::RewardAds_Show(const std::string& placementId) {
    RewardAds_OnBeforeShow();
    if (!AdsNetworkBase::RewardAds_Show(placementId)) return false;
    rewarded_->ShowAd(placementId);
    return true;
}

// ---------------------------------------------------------------- banners

void IronSourceAdsNetworkAdapter::SetUpBanners() {
    platform::BannerAd& banner = TheAdNetwork().banner;
    banner.loaded += {*this, [this] {
                          bannerHasCached_ = true;
                          bannerFailedAt_.reset();
                          BannerAd_Loaded();
                      }};
    banner.loadFailed += {*this, [this](const platform::AdError& error) {
                              bannerHasCached_ = false;
                              bannerFailedAt_ = engine::TheClock().Real();
                              BannerAd_Load_Failed(ErrorOf(error));
                          }};
    banner.clicked += {*this, [this] { BannerAd_Clicked(); }};
    if (showImmediatelyLoaded) BannerAd_Request(true);
}

// Asked each time: this component is older than the remote configuration.
bool IronSourceAdsNetworkAdapter::BannerAd_IsSupported() const { return AdsHelperV2::Instance().EnableBanner(); }

bool IronSourceAdsNetworkAdapter::BannerAd_Request(bool showImmediately) {
    if (!isInited) showImmediatelyLoaded = showImmediately;  // the first screen may be quicker than the SDK
    const bool hasJustFailed = bannerFailedAt_ && engine::TheClock().Real() - *bannerFailedAt_ < kBannerRetrySeconds;
    if (!DeviceUtils::HasInternet() || hasJustFailed) return false;
    bannerFailedAt_.reset();
    if (!AdsNetworkBase::BannerAd_Request(showImmediately)) return false;
    TheAdNetwork().banner.Load();
    return true;
}

bool IronSourceAdsNetworkAdapter::BannerAd_Show() {
    if (!AdsNetworkBase::BannerAd_Show()) return false;
    TheAdNetwork().banner.Display();
    return true;
}

bool IronSourceAdsNetworkAdapter::BannerAd_Hide() {
    if (!AdsNetworkBase::BannerAd_Hide()) return false;
    TheAdNetwork().banner.Hide();
    return true;
}

}  // namespace game

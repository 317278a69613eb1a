#pragma once
#include "game/ads/mediation/AdManager.h"
#include "game/ads/mediation/AdsNetworkBase.h"

namespace platform {
class FullScreenAd;
struct AdError;
struct AdImpression;
}  // namespace platform

namespace game {

// The production ad network: it binds the mediation SDK (platform/ads) to the core.
class IronSourceAdsNetworkAdapter : public AdsNetworkBase {
public:
    static constexpr const char* ID = "IronSource";
    static constexpr int MAX_RETRY_ATTEMPT = 6;  // of rewarded loads in a row; then the next request begins anew

    // A stored consent text decides alone; without one, whether the consent check has passed.
    static bool HasConsent();

    std::string id() const override { return ID; }
    bool IsInterstitial(std::string_view adUnit) const override;
    bool IsRewarded(std::string_view adUnit) const override;
    bool IsBanner(std::string_view adUnit) const override;
    void DoInit() override;
    void OnSDKInitCompleted() override;

    bool Inter_HasCached() const override;
    bool Inter_Request() override;
    bool Inter_Show() override;

    bool RewardAds_IsSupported() const override { return true; }
    bool RewardAds_HasCached() const override;
    bool RewardAds_Request() override;
    bool RewardAds_Show(const std::string& placementId) override;
    void RewardAds_OnShowFail(const MaybeAdsError& error) override;

    bool BannerAd_IsSupported() const override;
    bool BannerAd_HasCached() const override { return bannerHasCached_; }
    bool BannerAd_Request(bool showImmediately) override;
    bool BannerAd_Show() override;
    bool BannerAd_Hide() override;
    DESCRIBED(IronSourceAdsNetworkAdapter)

private:
    void OnAppPaused() override;
    void OnAppResumed() override;
    void SetUpInterstitials();
    void SetUpRewardedVideos();
    void SetUpBanners();
    engine::Routine NameTheUser();
    void LoadRewarded();
    engine::Routine ReloadRewarded(double delay);
    engine::Routine ReloadOnceOnline();
    void OnRewardedLoadFailed(const platform::AdError& error);
    void OnRewardedClosed();
    void OnImpression(const platform::AdImpression& impression);

    std::shared_ptr<platform::FullScreenAd> interstitial_, rewarded_;
    int rewardedRetryAttempt_ = 0;
    bool rewardReceived_ = false;  // the video on the screen has given its reward
    bool bannerHasCached_ = false;
    std::optional<double> bannerFailedAt_;
};

// The ad provider of builds with that network, whose adapter stands beside it.
class IronSourceAdProvider : public engine::Component, public IAdProvider {
public:
    IAppOpenAd* AppOpenAd() override { return nullptr; }
    AdsNetworkBase* AdsNetwork() override { return Owner().Get<AdsNetworkBase>(); }
    float GetBannerHeight() override { return -1; }
    DESCRIBED(IronSourceAdProvider)
};

// A network entry that starts no SDK and so never becomes ready. Beside the core it takes the adapter's id, which
// switches that network off.
class AdsV2_IronSrc : public AdsNetworkBase {
public:
    std::string id() const override { return IronSourceAdsNetworkAdapter::ID; }
    bool IsInterstitial(std::string_view adUnit) const override { return adUnit == "interstitial"; }
    bool IsRewarded(std::string_view adUnit) const override { return adUnit == "rewardedvideo"; }
    bool IsBanner(std::string_view adUnit) const override { return adUnit == "banner"; }
    DESCRIBED(AdsV2_IronSrc)
};

}  // namespace game

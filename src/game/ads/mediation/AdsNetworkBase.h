#pragma once
#include "engine/scene/Component.h"
#include "game/ads/AdsEvent.h"
#include "game/ads/mediation/AdsConfig.h"

namespace game {

class AdsNetworkBase;

// Why a load or a show failed, as far as the network's SDK says.
struct AdsError {
    std::optional<int> error_code;
    std::string error_description;
    std::string ad_source = {};
};
using MaybeAdsError = std::optional<AdsError>;

// Receives what a network reports.
class IAdsListener {
public:
    virtual ~IAdsListener() = default;
    virtual void HandleEvent(AdsNetworkBase& network, AdsEventType type, const MaybeAdsError& error) = 0;
};

// The base of every ad network adapter. It keeps the books; an adapter overrides what its SDK needs, calls the base
// for the checks, and calls the ...On... members when its SDK reports. Times are real seconds since the start.
class AdsNetworkBase : public engine::Component {
public:
    virtual std::string id() const = 0;
    virtual bool IsInterstitial(std::string_view adUnit) const = 0;
    virtual bool IsRewarded(std::string_view adUnit) const = 0;
    virtual bool IsBanner(std::string_view adUnit) const = 0;

    // --- set-up
    virtual void Init(const AdsNetworkConfig* settings, IAdsListener& core);  // never starts without settings
    virtual void DoInit() {}
    virtual void OnSDKInitCompleted() { isInited = true; }
    virtual void Init_End() { Report(AdsEventType::INIT_END); }
    void OnShowUnanswered(AdsEventType failure);  // the core has waited in vain for an ad to open

    // --- interstitials
    virtual bool Inter_HasCached() const { return false; }
    virtual bool Inter_CanRequest() const;
    virtual bool Inter_Request();
    virtual bool Inter_Show();
    bool Inter_CheckResetIfExpire();
    bool Inter_isWait4Retry() const;
    virtual void Inter_OnRequestSuccess();
    virtual void Inter_OnRequestFail(const MaybeAdsError& error);
    virtual void Inter_OnShowSucess() { Report(AdsEventType::INTER_SHOW_SUCCESS); }
    virtual void Inter_OnShowFail(const MaybeAdsError& error) { Report(AdsEventType::INTER_SHOW_FAILED, error); }
    virtual void Inter_OnBeforeShow() { Report(AdsEventType::INTER_BEFORE_SHOW); }
    virtual void Inter_OnAdsClick() { Report(AdsEventType::INTER_CLICK); }
    virtual void Inter_OnAdsOpen() { Report(AdsEventType::INTER_OPEN); }
    virtual void Inter_OnAdsClosed();
    virtual void Inter_OnReceiveReward() { Report(AdsEventType::INTER_REWARD_RECEIVED); }

    // --- rewarded videos: networks load them by themselves
    virtual bool RewardAds_IsSupported() const { return false; }
    virtual bool RewardAds_HasCached() const { return false; }
    bool RewardAds_CanRequest() const { return isInited && !RewardAds_isRequestSucceed && !RewardAds_IsRequesting; }
    virtual bool RewardAds_Request();
    virtual bool RewardAds_Show(const std::string& placementId);
    virtual void RewardAds_OnRequestSuccess();
    virtual void RewardAds_OnRequestFail(const MaybeAdsError& error);
    virtual void RewardAds_RequestSuccess() { Report(AdsEventType::REWARD_ADS_LOAD_SUCCESS); }
    virtual void RewardAds_RequestFailed() { Report(AdsEventType::REWARD_ADS_LOAD_FAILED); }
    virtual void RewardAds_OnBeforeShow() { Report(AdsEventType::REWARD_ADS_BEFORE_SHOW); }
    virtual void RewardAds_OnShowSuccess() { Report(AdsEventType::REWARD_ADS_SHOW_SUCCESS); }
    virtual void RewardAds_OnShowFail(const MaybeAdsError& e) { Report(AdsEventType::REWARD_ADS_SHOW_FAILED, e); }
    virtual void RewardAds_OnVideoEnded() { Report(AdsEventType::REWARD_ADS_VIDEO_END); }
    virtual void RewardAds_OnAdsClick() { Report(AdsEventType::REWARD_ADS_CLICK); }
    virtual void RewardAds_OnAdsOpen() { Report(AdsEventType::REWARD_ADS_OPEN); }
    virtual void RewardAds_OnAdsClosed() { Report(AdsEventType::REWARD_ADS_CLOSE); }
    virtual void RewardAds_OnReceiveReward() { Report(AdsEventType::REWARD_ADS_REWARD_RECEIVED); }

    // --- banners
    virtual bool BannerAd_IsSupported() const { return false; }
    virtual bool BannerAd_HasCached() const { return false; }
    bool BannerAd_CanRequest() const { return isInited && !BannerAd_IsRequestSucceed && !BannerAd_IsRequesting; }
    virtual bool BannerAd_Request(bool showImmediately);
    virtual bool BannerAd_Show();
    virtual bool BannerAd_Hide();
    virtual void BannerAd_Clicked() { Report(AdsEventType::BANNERADS_CLICK); }
    virtual void BannerAd_Load_Failed(const MaybeAdsError& error);
    virtual void BannerAd_Loaded();

    bool isInited = false;
    double startTimeInit = 0, lastRequestTS = 0, lastRequestRewardTS = 0, lastRequestBannerTS = 0;
    double nextRequestTS = 0;  // after a failure: when the next interstitial may be loaded
    int retryCount = 0;        // interstitial loads that failed in a row
    std::string videoAdSource, fullAdSource, bannerAdSource;
    bool Inter_isRequestSucceed = false, Inter_IsRequesting = false;
    bool RewardAds_isRequestSucceed = false, RewardAds_IsRequesting = false;
    bool BannerAd_IsRequestSucceed = false, BannerAd_IsRequesting = false;
    bool showImmediatelyLoaded = false;
    engine::Event<const std::string& /*adUnit*/, std::map<std::string, std::string>&> OnBeforeAdsImpression;
    DESCRIBED(AdsNetworkBase)

protected:
    void Report(AdsEventType type, const MaybeAdsError& error = {});
    std::optional<AdsNetworkConfig> config;

private:
    engine::Routine StartAfterDelay();
    bool IsFreeToRequest() const;
    engine::Ref<IAdsListener> listener;
};

}  // namespace game

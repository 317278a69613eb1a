#pragma once
// Services that the in-house SDK knows how to host. This build has none of them, so TovSDK::GetService answers null.
#include "game/sdk/services/TovSDK.h"

namespace game::samples {

class IFirebaseAnalytics : public TovSDKService {
public:
    virtual void LogEvent(const std::string& name) = 0;
};

class IFirebaseRemoteConfig : public TovSDKService {
public:
    engine::Event<> OnRemoteFetchComplete, OnRemoteFetchFail;
    engine::Event<const std::string&, const std::string&> OnGetValueError;  // key and failure
    virtual void FetchRemoteData() = 0;
    virtual std::string GetString(const std::string& key) = 0;
    virtual double GetDouble(const std::string& key) = 0;
    virtual bool GetBool(const std::string& key) = 0;
};

class IAppsFlyer : public TovSDKService {
public:
    engine::Event<const std::string&> OnGetConversionData;
    std::string InstallSource;
    virtual std::string GetAppsFlyerId() = 0;
};

class IAds : public TovSDKService {
public:
    engine::Event<> InterstitialClickedCallback, InterstitialRequestSucceededCallback,
        InterstitialRequestFailedCallback, InterstitialReadyCallback, InterstitialOpenedCallback,
        InterstitialShowSucceededCallback, InterstitialShowFailedCallback, InterstitialClosedCallback;
    engine::Event<> RewardedVideoReadyCallback, RewardedVideoNotReadyCallback, RewardedVideoClickCallback,
        RewardedVideoOpenedCallback, RewardedVideoShowFailedCallback, RewardedVideoClosedCallback, RewardedCallback;
    engine::Event<> BannerRequestSucceededCallback, BannerRequestFailedCallback, BannerShowCallback,
        BannerAdsClickCallback;
    virtual void ShowFullAds() = 0;
    virtual void ShowVideoAds() = 0;
    virtual void ShowBanner() = 0;
};

}  // namespace game::samples

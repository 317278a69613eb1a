#pragma once
#include "engine/base/types/Type.h"

namespace game {

using AdsQueue = std::vector<std::string>;  // network ids, in the order they are tried

// The settings of one ad network. Times are seconds.
struct AdsNetworkConfig {
    std::string id;
    std::string serviceKeyAndroid = {}, serviceKeyIOS = {};
    std::string interPlacement = {};
    float initDelay = 0;
    float retryDelay = 0;  // after a failed interstitial load
    float retryResetDelay = 0;
    float requestInterval = 0;  // between two interstitial requests, at least
    DESCRIBED(AdsNetworkConfig, id, serviceKeyAndroid, serviceKeyIOS, interPlacement, initDelay, retryDelay,
              retryResetDelay, requestInterval)
};

// The configuration of the mediation core.
struct AdsV2Config {
    int maxCache = 3, minCache = 1;
    float checkAdsInterval = 1;
    int doubleAdsRate = 0;  // chance in 99 of a second ad right after a shown one
    bool ignoreRequestValidator = false;
    float scheduleCheckExpire = 1;
    AdsQueue interQueue, rewardQueue, bannerQueue;
    std::vector<AdsNetworkConfig> adNetworkConfigs;

    const AdsNetworkConfig* GetConfig(std::string_view id) const;  // the first with that id, or null
    int targetNAdsCache() const;                                   // interstitials to keep loaded
};

// The timings of the A/B test AB_CHECK_ADS_INTERVAL, which go before the configured ones.
struct ABAdsConfig {
    float checkAdsInterval = 1, retryDelay = 1, requestInterval = 1;
    static const ABAdsConfig* ABCheckAdsInterval();  // null for players who are not in the test
    DESCRIBED(ABAdsConfig, checkAdsInterval, retryDelay, requestInterval)
};

// The order of the networks in some countries.
struct AdsInstanceRegionConfig {
    std::string DefaultCountry = {};
    std::vector<std::string> countries = {"default"};
    AdsQueue android = {"IronSource"}, ios = {"IronSource"};
    const AdsQueue& GetAdsInstance() const { return android; }
    DESCRIBED(AdsInstanceRegionConfig, DefaultCountry, countries, android, ios)
};

// The remote configuration's section "adsConfig".
struct TovAdsV2Config {
    TovAdsV2Config();

    int maxCache = 3, minCache = 2;
    int doubleAdsRate = 0;
    bool allowInGameAdsRequest = true;
    float scheduleCheckExpire = 1;
    std::vector<AdsInstanceRegionConfig> interQueue, rewardQueue, bannerQueue;
    std::vector<AdsNetworkConfig> adNetworks;
    bool enableBanner = false;

    AdsV2Config ForCountry(std::string_view countryCode) const;
    DESCRIBED(TovAdsV2Config, maxCache, minCache, doubleAdsRate, allowInGameAdsRequest, scheduleCheckExpire, interQueue,
              rewardQueue, bannerQueue, adNetworks, enableBanner)
};

}  // namespace game

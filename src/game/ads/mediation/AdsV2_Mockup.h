#pragma once
#include "game/ads/mediation/AdsNetworkBase.h"

namespace game {

// A test network for interstitials whose loads, shows and clicks go by chance. Times are seconds.
class AdsV2_Mockup : public AdsNetworkBase {
public:
    std::string adsNetworkId;
    engine::Ref<engine::Entity> mockupUI;  // shown in place of an ad
    float cacheSuccessProbability = 0.5f, showSuccessProbability = 0.5f, clickProbability = 0.5f;
    float minResponseTime = 0.01f, maxResponseTime = 5;
    float minCloseTime = 0.01f, maxCloseTime = 5;

    std::string id() const override { return adsNetworkId; }
    bool IsInterstitial(std::string_view adUnit) const override { return adUnit == "INTER"; }
    bool IsRewarded(std::string_view adUnit) const override { return adUnit == "REWARD"; }
    bool IsBanner(std::string_view adUnit) const override { return adUnit == "BANNER"; }
    void DoInit() override { OnSDKInitCompleted(); }
    bool Inter_HasCached() const override { return hasCached_; }
    bool Inter_Request() override;
    bool Inter_Show() override;
    void Inter_OnShowSucess() override;
    void Inter_OnAdsClosed() override;
    DESCRIBED(AdsV2_Mockup, adsNetworkId, mockupUI, cacheSuccessProbability, showSuccessProbability, clickProbability,
              minResponseTime, maxResponseTime, minCloseTime, maxCloseTime)

private:
    void Later(float seconds, engine::Delegate<void()> call);
    bool hasCached_ = false;
};

}  // namespace game

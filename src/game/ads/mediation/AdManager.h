#pragma once
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

class AdsNetworkBase;
class IAppOpenAd;

// The ad SDK that a build is made with.
class IAdProvider {
public:
    virtual ~IAdProvider() = default;
    virtual IAppOpenAd* AppOpenAd() = 0;       // null: it has none
    virtual AdsNetworkBase* AdsNetwork() = 0;  // null for a provider without one
    virtual float GetBannerHeight() = 0;       // pixels; 0 without banners, -1 when it does not know
};

class NoOpAdProvider : public IAdProvider {
public:
    IAppOpenAd* AppOpenAd() override { return nullptr; }
    AdsNetworkBase* AdsNetwork() override { return nullptr; }
    float GetBannerHeight() override { return 0; }
};

// Holds the ad provider for the whole run: the one that the build's ad SDK asset names, else one without ads.
class AdManager : public MonoSingleton<AdManager> {
public:
    IAdProvider& AdProvider() { return provider_ ? *provider_ : none_; }
    void LoadAdProvider(const std::string& templateName);
    DESCRIBED(AdManager)

private:
    void OnCreated() override;

    engine::Ref<IAdProvider> provider_;
    NoOpAdProvider none_;
};

}  // namespace game

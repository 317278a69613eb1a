#pragma once
#include "game/ads/appopen/AppOpenAdController.h"
#include "game/config/features/AdFeatures.h"

namespace platform {
class FullScreenAd;
struct AdImpression;
}  // namespace platform

namespace game {

// What both app-open sources share: one ad at a time is loaded, shown and loaded anew, and analytics hears of each
// step.
class AppOpenAdSource : public engine::Component, public IAppOpenAd {
public:
    void Init() override;
    void Show() override;
    bool IsAdShowing() const override { return isAdsShowing_; }
    double TimeDiffFromLastShow() const override;
    void Destroy() override { ad_ = nullptr; }
    DESCRIBED(AppOpenAdSource)

protected:
    virtual void Load() = 0;
    virtual void LoadAfterFailedShow() { Load(); }
    virtual void OnNotReady() {}
    virtual void LogStep(const std::string& step, const std::string& unitId, const std::string& reason = {}) const = 0;
    virtual void OnPaid(const platform::AdImpression& impression) const = 0;

    struct Attempt {
        std::shared_ptr<platform::FullScreenAd> ad;
        std::optional<std::string> error;  // set once it is over; empty when the ad is held
    };
    // Drops the ad that is loaded, and loads another one. The attempt counts until the next call.
    std::shared_ptr<Attempt> BeginLoad(const std::string& unitId);
    bool CanShowAd() const;

    std::shared_ptr<platform::FullScreenAd> ad_;
    std::shared_ptr<Attempt> attempt_;

private:
    void Keep(std::shared_ptr<platform::FullScreenAd> ad, const std::string& unitId);

    bool isAdsShowing_ = false;
    std::optional<double> lastTimeShow_;
};

// The network's app-open format, with a time-out for loads and a fallback unit.
class AdMobAppOpenAd : public AppOpenAdSource {
public:
    bool IsAdAvailable() const override { return CanShowAd(); }
    static AdmobOpenAdUnit GetAdmobOpenAdUnit();
    DESCRIBED(AdMobAppOpenAd)

private:
    void Load() override { LoadAppOpenAdAsync(GetAdmobOpenAdUnit(), false); }
    void LoadAfterFailedShow() override;
    void OnNotReady() override { Load(); }
    void LogStep(const std::string& step, const std::string& unitId, const std::string& reason = {}) const override;
    void OnPaid(const platform::AdImpression& impression) const override;
    engine::Task<> LoadAppOpenAdAsync(AdmobOpenAdUnit unit, bool isFallback);
};

// An interstitial picture that serves as app-open ad.
class InterstitialImageAppOpenAd : public AppOpenAdSource {
public:
    bool IsAdAvailable() const override { return ad_ != nullptr; }
    DESCRIBED(InterstitialImageAppOpenAd)

private:
    void Load() override;
    void LogStep(const std::string& step, const std::string& unitId, const std::string& reason = {}) const override;
    void OnPaid(const platform::AdImpression& impression) const override;
};

}  // namespace game

#pragma once
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// A source of the ad that shows when the game is opened, or comes back to the foreground.
class IAppOpenAd {
public:
    static constexpr double kNeverShown = 99;  // seconds since the last ad, when there was none

    virtual ~IAppOpenAd() = default;
    virtual void Init() = 0;
    virtual void Show() = 0;
    virtual bool IsAdAvailable() const = 0;
    virtual bool IsAdShowing() const = 0;
    virtual double TimeDiffFromLastShow() const = 0;
    virtual void Destroy() = 0;
};

// Two sources as one: the fallback shows when the primary has no ad.
class AppOpenAdComposition : public IAppOpenAd {
public:
    AppOpenAdComposition(IAppOpenAd& primary, IAppOpenAd& fallback) : primary_(primary), fallback_(fallback) {}

    void Init() override;
    void Show() override;
    bool IsAdAvailable() const override { return primary_.IsAdAvailable() || fallback_.IsAdAvailable(); }
    bool IsAdShowing() const override { return primary_.IsAdShowing() || fallback_.IsAdShowing(); }
    double TimeDiffFromLastShow() const override;
    void Destroy() override;

private:
    IAppOpenAd &primary_, &fallback_;
    std::optional<double> shownAt_;
};

// Chooses the app-open sources by the remote configuration, and shows an ad when the game returns to the foreground.
class AppOpenAdController : public MonoSingleton<AppOpenAdController> {
public:
    void Init();
    void ShowAppOpenAd();
    bool IsAdAvailable() const { return appOpenAd_ && appOpenAd_->IsAdAvailable(); }
    bool IsAdShowing() const { return appOpenAd_ && appOpenAd_->IsAdShowing(); }
    double TimeDiffFromLastShow() const;
    bool IsBackgroundWhenShowingAds() const { return isBackgroundWhenShowingAds_; }
    DESCRIBED(AppOpenAdController)

private:
    void OnAppPaused() override;
    void OnAppResumed() override { StartStep(ShowOnReturn()); }
    engine::Routine ShowOnReturn();

    IAppOpenAd* appOpenAd_ = nullptr;  // a component beside this one, or the composition
    std::optional<AppOpenAdComposition> composition_;
    bool isBackgroundWhenShowingAds_ = false;
};

}  // namespace game

#pragma once
#include "engine/base/events/Delegate.h"
#include "engine/time/Routine.h"

namespace game {

struct AdsEvent;

// The interstitial after a result, and what it earns.
class IInterstitialRewardAdapter {
public:
    using Action = engine::Delegate<void()>;

    virtual ~IInterstitialRewardAdapter() = default;
    // OnAdComplete is called exactly once, also after a failure.
    virtual void ShowInterstitialAdWithReward(Action onAdComplete, Action onAdFailed = {}) = 0;
    virtual void Reward() = 0;
};

// Shows the interstitial if one is due, and then FSProgressionPopup while a song can still be won today.
class FSAdProgressionAdapter : public engine::Object, public IInterstitialRewardAdapter {
public:
    static constexpr double FS_PROGRESSION_OPEN_GRACE_SECONDS = 3;

    FSAdProgressionAdapter();
    ~FSAdProgressionAdapter() override;
    void ShowInterstitialAdWithReward(Action onAdComplete, Action onAdFailed = {}) override;
    void Reward() override;
    void OnInterAdClose() { Finish(true); }
    static bool CanShowAd();  // whether the play may be followed by one

private:
    void OnAdEvent(const AdsEvent& event);
    engine::Routine ShowAd();
    void Finish(bool allowProgression);
    engine::Routine GuardOpening();
    void Complete();

    Action onComplete_, onFailed_;
    engine::Started step_;  // the ad, then the guard
    bool terminalDone_ = true, isAdOnScreen_ = false;
};

}  // namespace game

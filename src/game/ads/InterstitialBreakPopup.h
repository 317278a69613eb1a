#pragma once
#include "engine/time/Task.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

struct ISBreakConfig {
    float delayTime = 2;        // seconds from the popup's opening until the ad may start
    float adBreakLifeSpan = 3;  // seconds that the countdown lasts
    DESCRIBED(ISBreakConfig, delayTime, adBreakLifeSpan)
};

// Announces an interstitial with a short countdown, so that it does not cut into the game without warning.
class InterstitialBreakHandler : public MonoSingleton<InterstitialBreakHandler> {
public:
    int option = 0;  // below 0 there is no break
    ISBreakConfig optData;
    bool isShow = false;

    void InterstialBreakInit();  // shortens delayTime, so that the ad never waits longer than the countdown
    // Ends when the ad may start. The callback is called once, at the end of the break; without a break it never is.
    engine::Task<> ShowPopup(engine::Delegate<void()> closeCallBack);
    void ClosePopup();
    DESCRIBED(InterstitialBreakHandler, option, optData)

private:
    engine::Delegate<void()> onCloseEvent_;
};

}  // namespace game

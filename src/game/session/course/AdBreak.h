#pragma once
#include "engine/scene/Component.h"

namespace game {

class ProgressionFSReward;
struct AdsEvent;

// Full-screen advertisements where a play rests. Its tasks are over when the player has the screen back, also when
// there was none to show.
class AdBreak : public engine::Component {
public:
    engine::Ref<ProgressionFSReward> progressionFSReward;

    engine::Task<> ShowInterstitial();
    engine::Task<> ShowEndlessModeAd();  // unless the last one was a moment ago

    DESCRIBED(AdBreak, progressionFSReward)

private:
    engine::Task<> ShowProgression();
    void OnAdsEvent(const AdsEvent& event);
    void End() { isShowing_ = false; }
    bool isShowing_ = false;
};

}  // namespace game

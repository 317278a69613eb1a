#pragma once
#include "engine/time/Task.h"
#include "game/player/level/PlayerLevelRewardService.h"

namespace game {

struct GlobalItemRewardShowManyItemSignal;

// Shows the journey's rewards in the reward popup that all features share; the first time with a tutorial step.
class GlobalItemRewardPopupAdapter : public engine::Object, public ILevelRewardPopupAdapter {
public:
    GlobalItemRewardPopupAdapter(SignalBus& signalBus, Container& resolver)
        : signalBus_(signalBus), resolver_(resolver) {}
    void Dispose() const { life_.Cancel(); }
    void ShowRewardPopup(const RewardItemList& items) override;

private:
    engine::Task<> ShowWithTutorial(GlobalItemRewardShowManyItemSignal rewards, engine::CancelToken);

    SignalBus& signalBus_;
    Container& resolver_;
    engine::CancelSource life_;
};

}  // namespace game

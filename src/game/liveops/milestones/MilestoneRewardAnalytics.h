#pragma once
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/milestones/MilestoneRewardSignals.h"

namespace game {

class SignalBus;

// Reports what the player does with the lanterns of the day.
class MilestoneRewardAnalytics {
public:
    static constexpr const char *EVENT_MILESTONE_REWARD_BANNER_CLICK = "milestone_reward_banner_click",
                                *EVENT_MILESTONE_REWARD_UNLOCK = "milestone_reward_unlock",
                                *EVENT_MILESTONE_REWARD_CLAIM = "milestone_reward_claim",
                                *EVENT_MILESTONE_REWARD_START = "milestone_reward_start",
                                *PREFS_FIRST_START_KEY = "milestone_reward_first_start_tracked";

    explicit MilestoneRewardAnalytics(SignalBus& signalBus);
    void Dispose() { signals_.Dispose(); }

private:
    static void OnFirstStart(const MilestoneRewardFirstStartSignal& signal);
    SubscriptionBag signals_;
};

}  // namespace game

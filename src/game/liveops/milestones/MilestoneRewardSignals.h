#pragma once
// What the lanterns of the day tell each other on the game scope's bus. `SessionId` is the play day as text,
// `Milestone` the milestone's id + 1.
#include "game/liveops/milestones/MilestoneRewardModel.h"

namespace game {

struct MilestoneRewardStateChangedSignal {
    int CurrentProgress = 0, MaxRequired = 0;
    MilestoneStateMap MilestoneStates;
    MilestoneRewardBannerState BannerState{};
    MilestoneRewardProgressType ProgressType{};
    int NextMilestoneRequired = 0;
    engine::DateTime NextResetTimeUtc;
};
struct MilestoneRewardClaimSignal {  // a tap on any milestone claims all that can be
    int MilestoneIndex = 0;
};
struct MilestoneRewardBannerClickSignal {
    std::string SessionId;
};
struct MilestoneRewardUnlockSignal {
    std::string SessionId;
    int Milestone = 0;
};
struct MilestoneRewardClaimedEventSignal {
    std::string SessionId;
    int Milestone = 0;
    std::string RewardType, RewardId;  // joined by ","
};
struct MilestoneRewardFirstStartSignal {
    int SongStart = 0;
};

}  // namespace game

#pragma once
#include "engine/base/DateTime.h"
#include "game/config/features/EventFeatures.h"

namespace game {

enum class MilestoneState : int {
    Lock = 0,
    LockLast = 1,  // how the last milestone looks while it is locked; never stored
    CanClaim = 2,  // reached, its reward waits
    Claimed = 3,   // until the next day
};
DESCRIBED_ENUM(MilestoneState, Lock, LockLast, CanClaim, Claimed)
using MilestoneStateMap = std::map<int, MilestoneState>;  // by the milestone's id

enum class MilestoneRewardBannerState : int { NextReward = 0, RewardAvailable = 1, AllRewardsCleared = 2 };

using MilestoneLadder = std::vector<MilestoneRewardMilestoneConfig>;

// The ladder as it is kept, under the names of its preferences.
struct MilestoneRewardRecord {
    std::string time_base_reward_data, time_base_reward_last_reset;
    DESCRIBED(MilestoneRewardRecord, time_base_reward_data, time_base_reward_last_reset)
};

// The day's progress on the ladder of rewards, and what was claimed; kept in the preferences. A day begins at noon UTC
// by the ladder's clock.
class MilestoneRewardModel {
public:
    static constexpr const char *PREFS_DATA_KEY = "time_base_reward_data",
                                *PREFS_RESET_KEY = "time_base_reward_last_reset",
                                *PREFS_PLAY_COUNT_KEY = "time_base_reward_play_count",
                                *PREFS_LAST_PLAY_DATE_KEY = "time_base_reward_last_play_date";

    MilestoneRewardModel() = default;

    MilestoneStateMap MilestoneStates;
    MilestoneRewardProgressType ProgressType = MilestoneRewardProgressType::Song;  // what is counted; set before Load
    int CurrentProgress = 0;                                                       // songs, or seconds

    void InitializeMilestones(const MilestoneLadder& milestones);  // unless there are any
    bool Load();
    void Save() const;

    bool NeedsDailyReset() const;
    void Reset();
    void SaveResetTimestamp() const;
    static engine::DateTime GetCurrentResetBoundary();
    static engine::DateTime GetNextResetTimeUtc();

    // Answers the ids of those that can be claimed from now on.
    std::vector<int> UpdateMilestoneStates(const MilestoneLadder& milestones, int progress);
    int GetSessionId() const;  // days on which somebody asked, from 0

    static int GetMaxRequired(const MilestoneLadder& milestones);
    int GetNextMilestoneRequired(const MilestoneLadder& milestones) const;
    MilestoneStateMap StatesOf(const MilestoneLadder& milestones) const;  // without those of other ladders
    static MilestoneRewardBannerState CalculateBannerState(const MilestoneStateMap& states);
    // The configured ladder, as it can be paid. Of two milestones with one id the first counts.
    static MilestoneLadder LadderOf(const MilestoneRewardRemoteConfig& config, const MilestoneStateMap& states = {});

    // --- the ladder's clock: the time that a web server has told, and what has passed since, whatever happened to the
    // calendar of the device. Until a server has answered it is that calendar.
    static engine::DateTime CurrentNetworkTime();
    static void SetNetworkTime(engine::DateTime now);

private:
    int _otherProgress = 0;  // of the kind that was counted earlier today, before the settings changed
};

}  // namespace game

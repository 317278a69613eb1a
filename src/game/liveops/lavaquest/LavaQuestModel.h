#pragma once
#include "engine/base/DateTime.h"
#include "game/config/features/EventFeatures.h"

namespace game {

enum class LavaQuestState : int {
    None = 0,                   // there never was a quest
    WaitingForScreenEntry = 1,  // its clock starts with the first visit
    InProgress = 2,
    Cooldown = 3,
};
DESCRIBED_ENUM(LavaQuestState, None, WaitingForScreenEntry, InProgress, Cooldown)

// A runner on the lake. The first of the list is the player.
struct LavaQuestUserData {
    std::string AvatarId;
    int SetSiblingIndex = 0;  // its place in the drawing order
    DESCRIBED(LavaQuestUserData, AvatarId, SetSiblingIndex)
};

// What the lava quest keeps on the device. Read by all, changed by the LavaQuestService alone. Dates are UTC; year 1
// stands for "not set".
struct LavaQuestModel {
    int SessionId = 0;         // counts the quests
    int CurrentMilestone = 0;  // songs won in this one
    int BeforeMilestone = 0;   // and before the last of them
    int CountSongStart = 0;    // plays since the record exists
    bool HasShownPopup = false;
    bool HasCreatedUserData = false;
    bool IsCheckingMilestone = false;        // the lake has shown, and paid, the last result
    bool IsCheckingMilestoneBanner = false;  // the banner has shown it
    bool IsFirstTimePlayer = true;
    bool HasEnteredScreenThisSession = false;
    bool IsFail = false;      // the last song was lost, and the player has not decided yet
    bool IsComplete = false;  // the grand prize was reached
    LavaQuestState State = LavaQuestState::None;
    engine::DateTime JoinTime{}, EndTime{}, LastEndTime{};
    std::vector<LavaQuestUserData> UserDatas{};
    std::vector<int> SongList{};
    // What there is to win, from the first visit on; 0 before it: as the settings say.
    int TotalMilestones = 0;
    std::vector<LavaQuestMilestoneRewardData> MilestoneRewards{};
    LavaQuestMilestoneRewardData GrandReward{};
    DESCRIBED(LavaQuestModel, SessionId, CurrentMilestone, BeforeMilestone, CountSongStart, HasShownPopup,
              HasCreatedUserData, IsCheckingMilestone, IsCheckingMilestoneBanner, IsFirstTimePlayer,
              HasEnteredScreenThisSession, IsFail, IsComplete, State, JoinTime, EndTime, LastEndTime, UserDatas,
              SongList, TotalMilestones, MilestoneRewards, GrandReward)
};

}  // namespace game

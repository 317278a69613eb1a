#pragma once
#include "engine/base/OrderedMap.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/signals/Subscription.h"
#include "game/player/level/LevelSignals.h"

namespace game {

class Container;
class IPlayerLevelService;
class PlayerLevelModel;
class SignalBus;

// The table of levels that carry rewards.
class LevelRewardMilestone {
public:
    using Rewards = std::vector<PlayerLevelReward>;

    void ApplyRemoteConfig(const PlayerLevelConfig& config);  // a level that is listed twice keeps its first entry
    const engine::OrderedMap<int, Rewards>& RewardMap() const { return rewardMap_; }
    bool IsMilestoneLevel(int level) const { return rewardMap_.Has(level); }
    std::vector<int> GetMilestoneLevels() const;

private:
    engine::OrderedMap<int, Rewards> rewardMap_;
};

// What a milestone pays, where so many songs are left to be given: coins take the place of the others.
std::vector<PlayerLevelReward> PayableRewards(const std::vector<PlayerLevelReward>& promised, int songsLeft);
int SongsIn(const std::vector<PlayerLevelReward>& rewards);

bool HasJourney();  // levels are on, and some of them give a reward

// The rewards of milestones. One that is reached is "cached" until the player claims it on the journey.
class IPlayerLevelRewardService {
public:
    virtual ~IPlayerLevelRewardService() = default;
    virtual void ApplyLevelRewardConfigs(LevelRewardMilestone milestone) = 0;
    virtual void GrantAllCachedReward() = 0;
    virtual void ValidateMilestoneReward() = 0;  // caches those that were reached while there was no table
    virtual bool CanClaim(int level) const = 0;  // its milestone waits, and can be paid now
    virtual bool HasCacheReward() const = 0;     // a claim would pay something
    virtual RewardItemList GetRewardItems(int level) const = 0;
};

class PlayerLevelRewardService : public IPlayerLevelRewardService {
public:
    PlayerLevelRewardService(SignalBus& signalBus, PlayerLevelModel& model, IPlayerLevelService& levelService,
                             Container& resolver);
    void Dispose() const { subscription_.Dispose(); }

    void ApplyLevelRewardConfigs(LevelRewardMilestone milestone) override { milestones_ = std::move(milestone); }
    void GrantAllCachedReward() override;
    void ValidateMilestoneReward() override;
    bool CanClaim(int level) const override;
    bool HasCacheReward() const override;
    RewardItemList GetRewardItems(int level) const override;
    bool IsValid() const { return milestones_.has_value(); }

private:
    void OnPlayerLevelChanged(const PlayerLevelChangedSignal&);
    int CacheReachedMilestones();  // answers how many were new
    void GetSongRewardItem(const PlayerLevelReward& reward, int level, RewardItemList& items) const;

    SignalBus& signalBus_;
    PlayerLevelModel& model_;
    IPlayerLevelService& levelService_;
    Container& resolver_;
    std::optional<LevelRewardMilestone> milestones_;
    Subscription subscription_;
};

// Shows the player what a claim gave.
class ILevelRewardPopupAdapter {
public:
    virtual ~ILevelRewardPopupAdapter() = default;
    virtual void ShowRewardPopup(const RewardItemList& items) = 0;
};

}  // namespace game

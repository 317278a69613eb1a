#pragma once
#include "game/config/features/RewardFeatures.h"
#include "game/kit/signals/Subscription.h"
#include "game/player/level/IPlayerLevelService.h"
#include "game/player/level/LevelSignals.h"

namespace game {

class SignalBus;

struct PlayerLevelSaveData {
    int PlayerLevel = 0;
    std::uint32_t CurrentExp = 0;      // experience gathered since the level was reached
    std::uint32_t AccumulatedExp = 0;  // all there ever was; on a gentler curve more of it is left for the next level
    std::vector<std::uint32_t> MilestoneRewardsClaimed;
    std::vector<std::uint32_t> MilestoneRewardsCached;  // reached, and waiting to be claimed
    DESCRIBED(PlayerLevelSaveData, PlayerLevel, CurrentExp, AccumulatedExp, MilestoneRewardsClaimed,
              MilestoneRewardsCached)
};

// The saved level record, in a file of its own.
class PlayerLevelModel {
public:
    static constexpr const char* SAVE_FILE_NAME = "PlayerLevelServiceSave";
    static constexpr int kHighestLevel = 9999;  // bounds the work for a damaged file or a tiny curve

    PlayerLevelModel() { Load(); }
    void Dispose() { Save(); }
    void Load();
    void Save();
    void Clear();
    void SaveOnceAfter(engine::FunctionRef<void()> changes);  // one write, however often they save

    int GetPlayerLevel() const { return data_.PlayerLevel; }
    std::uint32_t GetCurrentExp() const { return data_.CurrentExp; }
    std::uint32_t GetAccumulatedExp() const { return data_.AccumulatedExp; }
    void ModifyPlayerLevel(int newLevel) { ModifyPlayerLevel(newLevel, data_.CurrentExp); }
    void ModifyPlayerLevel(int newLevel, std::uint32_t newExp);
    std::uint32_t AddExp(std::uint32_t exp);  // answers the current experience

    // --- milestones; whoever changes them saves
    const std::vector<std::uint32_t>& GetMilestoneRewardsClaimed() const { return data_.MilestoneRewardsClaimed; }
    const std::vector<std::uint32_t>& GetMilestoneRewardsCached() const { return data_.MilestoneRewardsCached; }
    bool IsClaimed(int level) const;
    bool IsCached(int level) const;
    void AddMilestoneRewardClaimed(int level);
    void AddMilestoneRewardCached(int level);
    void RemoveMilestoneRewardCached(int level);

private:
    PlayerLevelSaveData data_;
    bool isSaveHeld_ = false;
};

class ILevelExpCalculator {
public:
    virtual ~ILevelExpCalculator() = default;
    virtual std::uint32_t GetExpRequiredForLevel(int level) const = 0;  // what the way from the level before takes
    virtual std::uint32_t GetAccumulatedExpRequiredForLevel(int level) const = 0;
};

// How much experience something is worth.
template <class T>
class IExpRewardCalculator {
public:
    virtual ~IExpRewardCalculator() = default;
    virtual std::uint32_t CalculateExpReward(const T& context) const = 0;
};

// The experience curve: a level costs a number of average songs that grows with the level.
class PlayerLevelExpCalculator : public ILevelExpCalculator {
public:
    static PlayerLevelConfig GetDefaultConfig();
    void ApplyRemoteConfig(PlayerLevelConfig config) { config_ = std::move(config); }
    std::uint32_t GetExpRequiredForLevel(int level) const override;
    std::uint32_t GetAccumulatedExpRequiredForLevel(int level) const override;

private:
    PlayerLevelConfig config_ = GetDefaultConfig();
};

// Gathers experience and raises the level. Its signals are fired after the record has changed.
class PlayerLevelService : public IPlayerLevelService {
public:
    PlayerLevelService(PlayerLevelModel& model, ILevelExpCalculator& calculator, SignalBus& signalBus);
    void Dispose() const { subscription_.Dispose(); }

    int GetPlayerLevel() const override { return model_.GetPlayerLevel(); }
    std::uint32_t GetCurrentExp() const override;  // toward the next level
    std::uint32_t GetAccumulatedExp() const override { return model_.GetAccumulatedExp(); }
    std::uint32_t GetAccumulatedExpForLevel(int level) const override;
    std::uint32_t GetNextLevelExpRequirement() const override { return GetLevelExpRequirement(GetPlayerLevel() + 1); }
    std::uint32_t GetLevelExpRequirement(int level) const override { return calculator_.GetExpRequiredForLevel(level); }
    void ValidateData() override;  // after another curve: the level may rise, and never falls
    void AddExp(std::uint32_t exp) override;

private:
    void OnAddExp(const AddExpSignal& signal) { AddExp(signal.Exp); }
    void ProcessCheckLevelUp();

    PlayerLevelModel& model_;
    ILevelExpCalculator& calculator_;
    SignalBus& signalBus_;
    Subscription subscription_;
};

}  // namespace game

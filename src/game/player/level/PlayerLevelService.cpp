#include "game/player/level/PlayerLevelService.h"

#include "engine/base/math/Numbers.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/records/AccountSaves.h"
#include "game/social/LeaderboardServices.h"

namespace game {
namespace {

bool Holds(const std::vector<std::uint32_t>& levels, int level) {
    return std::ranges::find(levels, static_cast<std::uint32_t>(level)) != levels.end();
}

}  // namespace

// --- the record

void PlayerLevelModel::Load() {
    const auto saved = GenericSaveLoad::LoadSavedObject<PlayerLevelSaveData>(SAVE_FILE_NAME);
    data_ = saved ? *saved : PlayerLevelSaveData();
    data_.PlayerLevel = std::clamp(data_.PlayerLevel, 0, kHighestLevel);
}

void PlayerLevelModel::Save() {
    if (isSaveHeld_) return;
    GenericSaveLoad::SaveObjectToFile(data_, SAVE_FILE_NAME);
    AccountSaves::OnChanged();
}

void PlayerLevelModel::SaveOnceAfter(engine::FunctionRef<void()> changes) {
    const bool wasHeld = std::exchange(isSaveHeld_, true);
    std::exception_ptr failure;
    try {
        changes();
    } catch (...) { failure = std::current_exception(); }
    isSaveHeld_ = wasHeld;
    Save();
    if (failure) std::rethrow_exception(failure);
}

void PlayerLevelModel::Clear() {
    data_ = {};
    Save();
}

void PlayerLevelModel::ModifyPlayerLevel(int newLevel, std::uint32_t newExp) {
    data_.PlayerLevel = newLevel;
    data_.CurrentExp = newExp;
    Save();
}

std::uint32_t PlayerLevelModel::AddExp(std::uint32_t exp) {
    data_.CurrentExp = engine::SaturatingAdd(data_.CurrentExp, exp);
    data_.AccumulatedExp = engine::SaturatingAdd(data_.AccumulatedExp, exp);
    Save();
    return data_.CurrentExp;
}

bool PlayerLevelModel::IsClaimed(int level) const { return Holds(data_.MilestoneRewardsClaimed, level); }
bool PlayerLevelModel::IsCached(int level) const { return Holds(data_.MilestoneRewardsCached, level); }

void PlayerLevelModel::AddMilestoneRewardClaimed(int level) {
    data_.MilestoneRewardsClaimed.push_back(static_cast<std::uint32_t>(level));
}
void PlayerLevelModel::AddMilestoneRewardCached(int level) {
    data_.MilestoneRewardsCached.push_back(static_cast<std::uint32_t>(level));
}
// Every occurrence: one that stayed behind would be paid a second time.
void PlayerLevelModel::RemoveMilestoneRewardCached(int level) {
    std::erase(data_.MilestoneRewardsCached, static_cast<std::uint32_t>(level));
}

// --- the curve

PlayerLevelConfig PlayerLevelExpCalculator::GetDefaultConfig() {
    PlayerLevelConfig config;
    config.ExpLevelScaleMultiplier = 1;
    config.BaseSongNeeded = 2;
    config.Step = 1;
    config.AverageNoteCount = 200;
    return config;
}

std::uint32_t PlayerLevelExpCalculator::GetExpRequiredForLevel(int level) const {
    const std::int64_t songs = config_.BaseSongNeeded + std::int64_t{config_.Step} * (level - 1) / 2;
    const float notes = config_.ExpLevelScaleMultiplier * static_cast<float>(config_.AverageNoteCount) *
                        static_cast<float>(level) * static_cast<float>(songs);
    constexpr float kBound = 4e18f;  // keeps the conversion defined for any configuration
    const auto whole = std::isnan(notes) ? 0 : static_cast<std::int64_t>(std::clamp(notes, -kBound, kBound));
    return static_cast<std::uint32_t>(whole) + static_cast<std::uint32_t>(config_.BaseNoteExp);
}

std::uint32_t PlayerLevelExpCalculator::GetAccumulatedExpRequiredForLevel(int level) const {
    std::uint32_t sum = 0;
    for (int each = std::min(level, PlayerLevelModel::kHighestLevel); each >= 1; --each) {
        sum += GetExpRequiredForLevel(each);
    }
    return sum;
}

// --- the service

PlayerLevelService::PlayerLevelService(PlayerLevelModel& model, ILevelExpCalculator& calculator, SignalBus& signalBus)
    : model_(model), calculator_(calculator), signalBus_(signalBus) {
    subscription_ = signalBus.Subscribe<AddExpSignal>({this, &PlayerLevelService::OnAddExp});
    PlayerLevelService::ValidateData();
}

std::uint32_t PlayerLevelService::GetAccumulatedExpForLevel(int level) const {
    return calculator_.GetAccumulatedExpRequiredForLevel(level);
}

// What was gathered counts on any curve: on a steeper one the total may lie below the level for weeks. What a gentler
// one leaves over is not stored, or the next curve would pay levels with it again.
std::uint32_t PlayerLevelService::GetCurrentExp() const {
    const std::uint32_t spent = GetAccumulatedExpForLevel(GetPlayerLevel());
    return std::max(std::max(GetAccumulatedExp(), spent) - spent, model_.GetCurrentExp());
}

void PlayerLevelService::ValidateData() {
    model_.SaveOnceAfter([this] { ProcessCheckLevelUp(); });
}

void PlayerLevelService::AddExp(std::uint32_t exp) {
    model_.SaveOnceAfter([this, exp] {
        const std::uint32_t before = GetCurrentExp();
        model_.AddExp(exp);
        signalBus_.Fire(PlayerExpChangedSignal{GetCurrentExp(), before, GetPlayerLevel(), GetPlayerLevel()});
        ProcessCheckLevelUp();
    });
}

void PlayerLevelService::ProcessCheckLevelUp() {
    const int before = GetPlayerLevel();
    std::uint32_t exp = GetCurrentExp();
    while (GetPlayerLevel() < PlayerLevelModel::kHighestLevel) {
        const std::uint32_t required = GetNextLevelExpRequirement();
        if (required == 0 || exp < required) break;
        const int level = GetPlayerLevel();
        model_.ModifyPlayerLevel(level + 1, std::max(model_.GetCurrentExp(), required) - required);
        signalBus_.Fire(PlayerLevelChangedSignal{level + 1, level});
        signalBus_.Fire(PlayerExpChangedSignal{exp - required, exp, level, level + 1});
        exp -= required;
    }
    if (GetPlayerLevel() > before) LeaderboardServices::StartLeaderboardSync();
}

}  // namespace game

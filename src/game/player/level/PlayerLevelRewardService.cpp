#include "game/player/level/PlayerLevelRewardService.h"

#include "game/config/ConfigManager.h"
#include "game/kit/container/Container.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/currency/CurrencyService.h"
#include "game/player/level/PlayerLevelService.h"
#include "game/player/level/RewardItems.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

constexpr int kMostSongs = 100;  // of one reward, whatever the configuration says
constexpr const char* kNoTable = "no milestones are configured";

}  // namespace

void LevelRewardMilestone::ApplyRemoteConfig(const PlayerLevelConfig& config) {
    rewardMap_.clear();
    for (const PlayerLevelRewardMilestone& milestone : config.RewardMilestones) {
        if (rewardMap_.Has(milestone.Level)) continue;
        for (PlayerLevelReward& reward : rewardMap_.Add(milestone.Level, milestone.Rewards)) {
            reward.RewardAmount = std::max(reward.RewardAmount, 0);
        }
    }
}

std::vector<int> LevelRewardMilestone::GetMilestoneLevels() const {
    std::vector<int> levels;
    for (const auto& [level, rewards] : rewardMap_) levels.push_back(level);
    return levels;
}

PlayerLevelRewardService::PlayerLevelRewardService(SignalBus& signalBus, PlayerLevelModel& model,
                                                   IPlayerLevelService& levelService, Container& resolver)
    : signalBus_(signalBus), model_(model), levelService_(levelService), resolver_(resolver) {
    subscription_ =
        signalBus.Subscribe<PlayerLevelChangedSignal>({this, &PlayerLevelRewardService::OnPlayerLevelChanged});
}

bool PlayerLevelRewardService::HasCacheReward() const { return !model_.GetMilestoneRewardsCached().empty(); }

void PlayerLevelRewardService::OnPlayerLevelChanged(const PlayerLevelChangedSignal&) {
    if (IsValid()) CacheReachedMilestones();
}

void PlayerLevelRewardService::ValidateMilestoneReward() {
    if (!IsValid()) return LogV2::LogError(std::string("Error validating milestone reward: ") + kNoTable);
    if (CacheReachedMilestones() > 0) signalBus_.Fire(LevelRewardCachedSignal());
}

int PlayerLevelRewardService::CacheReachedMilestones() {
    int count = 0;
    for (const int level : milestones_->GetMilestoneLevels()) {
        if (level > levelService_.GetPlayerLevel() || model_.IsClaimed(level) || model_.IsCached(level)) continue;
        model_.AddMilestoneRewardCached(level);
        ++count;
    }
    if (count > 0) model_.Save();
    return count;
}

RewardItemList PlayerLevelRewardService::GetRewardItems(int level) const {
    RewardItemList items;
    const auto* rewards = IsValid() ? milestones_->RewardMap().Find(level) : nullptr;
    if (!rewards) return items;
    for (const PlayerLevelReward& reward : *rewards) {
        if (reward.RewardType == LevelRewardType::Song) GetSongRewardItem(reward, level, items);
        if (reward.RewardType != LevelRewardType::Coin) continue;
        const RewardItemData data{.RewardItemId = reward.RewardId, .LevelReward = level, .Amount = reward.RewardAmount};
        items.push_back(
            std::make_shared<CoinRewardItem>(data, signalBus_, resolver_.TryResolve<JourneyRewardAssetConfig>()));
    }
    return items;
}

// The named song comes first; the others are chosen when they are given.
void PlayerLevelRewardService::GetSongRewardItem(const PlayerLevelReward& reward, int level,
                                                 RewardItemList& items) const {
    const auto& songs = ConfigManager::Instance().configSongData();
    const bool isNamed = !reward.RewardId.empty() && songs && songs->GetSongDataItemById(reward.RewardId);
    const int count = std::clamp<int>(reward.RewardAmount, isNamed, kMostSongs);
    for (int i = 0; i < count; ++i) {
        const RewardItemData data{
            .RewardItemId = i == 0 && isNamed ? reward.RewardId : "", .LevelReward = level, .Amount = 1};
        items.push_back(std::make_shared<SongRewardItem>(data, resolver_.TryResolve<JourneyRewardAssetConfig>()));
    }
}

// While the coin feature is off nobody would hear of a grant, and the coins would be lost.
bool PlayerLevelRewardService::CanPay(const RewardItemList& items) const {
    return resolver_.TryResolve<CurrencyService<CurrencyType>>() ||
           std::ranges::none_of(items, [](const auto& item) { return item->Type() == LevelRewardType::Coin; });
}

// A milestone is marked only after it was paid: one that fails keeps waiting.
void PlayerLevelRewardService::GrantAllCachedReward() {
    RewardItemList granted;
    try {
        if (HasCacheReward() && !IsValid()) throw std::runtime_error(kNoTable);
        for (const std::uint32_t cached : std::vector(model_.GetMilestoneRewardsCached())) {
            const int level = static_cast<int>(cached);
            const RewardItemList items = model_.IsClaimed(level) ? RewardItemList() : GetRewardItems(level);
            if (!CanPay(items)) continue;
            for (const auto& item : items) item->ApplyReward();
            if (!model_.IsClaimed(level)) model_.AddMilestoneRewardClaimed(level);
            model_.RemoveMilestoneRewardCached(level);
            model_.Save();
            granted.insert(granted.end(), items.begin(), items.end());
        }
        if (!granted.empty()) signalBus_.Fire(LevelRewardGrantedSignal{levelService_.GetPlayerLevel(), granted});
    } catch (const std::exception& e) { LogV2::LogError(std::string("Error granting reward: ") + e.what()); }
}

}  // namespace game

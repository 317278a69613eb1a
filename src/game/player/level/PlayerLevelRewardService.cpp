#include "game/player/level/PlayerLevelRewardService.h"

#include "engine/base/math/Numbers.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/container/Container.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/currency/CoinsForSongs.h"
#include "game/player/currency/CurrencyService.h"
#include "game/player/level/PlayerLevelService.h"
#include "game/player/level/RewardItems.h"
#include "game/rewards/RewardSongs.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

constexpr int kMostSongs = 100;  // songs in one reward, whatever the configuration says
constexpr const char* kNoTable = "no milestones are configured";

bool NamesSong(const PlayerLevelReward& reward) {
    const auto& songs = ConfigManager::Instance().configSongData();
    return !reward.RewardId.empty() && songs && songs->GetSongDataItemById(reward.RewardId);
}
int SongsIn(const PlayerLevelReward& reward) {
    return reward.RewardType == LevelRewardType::Song
               ? std::clamp<int>(reward.RewardAmount, NamesSong(reward), kMostSongs)
               : 0;
}

}  // namespace

int SongsIn(const std::vector<PlayerLevelReward>& rewards) {
    int songs = 0;
    for (const PlayerLevelReward& reward : rewards) songs += SongsIn(reward);
    return songs;
}

std::vector<PlayerLevelReward> PayableRewards(const std::vector<PlayerLevelReward>& promised, int songsLeft) {
    const int coins = CoinsForSongs::Worth(SongsIn(promised) - songsLeft);
    if (coins == 0) return promised;

    std::vector<PlayerLevelReward> rewards;
    for (PlayerLevelReward reward : promised) {
        if (reward.RewardType == LevelRewardType::Song) {
            reward.RewardAmount = std::min(SongsIn(reward), songsLeft);
            songsLeft -= reward.RewardAmount;
            if (reward.RewardAmount == 0) continue;
        }
        rewards.push_back(reward);
    }
    const auto others = std::ranges::find(rewards, LevelRewardType::Coin, &PlayerLevelReward::RewardType);
    if (others == rewards.end()) rewards.push_back({LevelRewardType::Coin, "", coins});
    else others->RewardAmount = engine::SaturatingAdd(others->RewardAmount, coins);
    return rewards;
}

bool HasJourney() {
    const auto& [isOn, config] = Singleton::FeatureConfig().PlayerLevelConfig.FetchConfigs();
    return isOn && !config.RewardMilestones.empty();
}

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

// Without the coin feature nobody would hear of a grant, and the coins would be lost. Songs are paid only while
// as many are still locked. A milestone that the table lacks comes back with it.
bool PlayerLevelRewardService::CanClaim(int level) const {
    if (!model_.IsCached(level) || model_.IsClaimed(level)) return false;
    const RewardItemList items = GetRewardItems(level);
    const auto songs = std::ranges::count_if(items, [](const auto& i) { return i->Type() == LevelRewardType::Song; });
    const bool hasCoins = songs < std::ssize(items);
    return !items.empty() && (songs == 0 || songs <= RewardSongs::CountLeft()) &&
           (!hasCoins || resolver_.TryResolve<CurrencyService<CurrencyType>>());
}

bool PlayerLevelRewardService::HasCacheReward() const {
    return std::ranges::any_of(model_.GetMilestoneRewardsCached(),
                               [this](std::uint32_t level) { return CanClaim(static_cast<int>(level)); });
}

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
    for (const PlayerLevelReward& reward : PayableRewards(*rewards, RewardSongs::CountLeft())) {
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
    for (int i = 0; i < SongsIn(reward); ++i) {
        const RewardItemData data{
            .RewardItemId = i == 0 && NamesSong(reward) ? reward.RewardId : "", .LevelReward = level, .Amount = 1};
        items.push_back(std::make_shared<SongRewardItem>(data, resolver_.TryResolve<JourneyRewardAssetConfig>()));
    }
}

// A milestone is marked only after it was paid: one that fails keeps waiting.
void PlayerLevelRewardService::GrantAllCachedReward() {
    RewardItemList granted;
    try {
        if (!model_.GetMilestoneRewardsCached().empty() && !IsValid()) throw std::runtime_error(kNoTable);
        for (const std::uint32_t cached : std::vector(model_.GetMilestoneRewardsCached())) {
            const int level = static_cast<int>(cached);
            if (!CanClaim(level)) continue;
            const RewardItemList items = GetRewardItems(level);
            for (const auto& item : items) item->ApplyReward();
            model_.AddMilestoneRewardClaimed(level);
            model_.RemoveMilestoneRewardCached(level);
            model_.Save();
            granted.insert(granted.end(), items.begin(), items.end());
        }
        if (!granted.empty()) signalBus_.Fire(LevelRewardGrantedSignal{levelService_.GetPlayerLevel(), granted});
    } catch (const std::exception& e) { LogV2::LogError(std::string("Error granting reward: ") + e.what()); }
}

}  // namespace game

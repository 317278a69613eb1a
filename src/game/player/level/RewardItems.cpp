#include "game/player/level/RewardItems.h"

#include "engine/draw/Sprite.h"
#include "game/config/ConfigManager.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/currency/CurrencySignals.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/songs/SongTitle.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {
namespace {

SongPtr SongToGive(const std::string& id) {
    const auto& songs = ConfigManager::Instance().configSongData();
    if (!songs) return nullptr;
    const SongPtr named = id.empty() ? nullptr : songs->GetSongDataItemById(id);
    if (named && SongUtilities::CanBeGiven(*named)) return named;
    const auto first =
        std::ranges::find_if(songs->records, [](const SongPtr& song) { return SongUtilities::CanBeGiven(*song); });
    return first == songs->records.end() ? nullptr : *first;
}

}  // namespace

JourneyRewardAssetConfig::RewardItemAssetData JourneyRewardAssetConfig::GetRewardItemAssetData(
    LevelRewardType type) const {
    const auto found = _rewardItemData.find(type);
    return found == _rewardItemData.end() ? RewardItemAssetData() : found->second;
}
engine::Ref<engine::Sprite> JourneyRewardAssetConfig::GetRewardItemIcon(LevelRewardType type) const {
    return GetRewardItemAssetData(type).ItemIcon;
}
engine::Ref<RewardItemView> JourneyRewardAssetConfig::GetRewardItemViewPrefab(LevelRewardType type) const {
    return GetRewardItemAssetData(type).ItemPrefab;
}

engine::Ref<RewardItemView> IRewardItem::GetItemViewPrefab() const {
    return assets_ ? assets_->GetRewardItemViewPrefab(Type()) : nullptr;
}

CoinRewardItem::CoinRewardItem(RewardItemData data, SignalBus& signalBus, const JourneyRewardAssetConfig* assets)
    : IRewardItem(assets), signalBus_(signalBus) {
    Data = std::move(data);
    if (Data.RewardItemId.empty()) Data.RewardItemId = "coin";
}

void CoinRewardItem::ApplyReward() {
    signalBus_.Fire(ModifyCurrencySignal<CurrencyType>{CurrencyType::Coin,
                                                       Data.Amount,
                                                       {.ModifyReason = "player_level_milestone_reward",
                                                        .ModifySourceId = "player_level_reward_service",
                                                        .InstanceUpdate = true}});
}

RewardItemIconData CoinRewardItem::GetItemIconData() const {
    return {.ItemIcon = assets_ ? assets_->GetRewardItemIcon(Type()) : nullptr};
}

SongRewardItem::SongRewardItem(RewardItemData data, const JourneyRewardAssetConfig* assets) : IRewardItem(assets) {
    Data = std::move(data);
}

void SongRewardItem::ApplyReward() {
    const SongPtr song = SongToGive(Data.RewardItemId);
    if (!song) return Data.RewardItemId.clear();
    SongUtilities::UnlockSong(*song, UNLOCK_METHOD::LEVEL_REWARD, "level_journey_reward");
    cover_ = song->squareCover;
    Data = {song->IdToString(), TitleOf(*song), ArtistOf(*song), Data.LevelReward, Data.Amount};
}

std::vector<GroupedRewardItem> GroupStackableItem(const RewardItemList& items) {
    std::vector<GroupedRewardItem> groups;
    for (const auto& item : items) {
        const auto stack = std::ranges::find_if(groups, [&](const GroupedRewardItem& group) {
            return item->Stackable() && group.item->Type() == item->Type();
        });
        if (stack == groups.end()) groups.push_back({item, item->Data});
        else stack->data.Amount += item->Data.Amount;
    }
    return groups;
}

}  // namespace game

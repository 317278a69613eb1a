#pragma once
// What a milestone gives: coins and songs, and how they are drawn in a list.
#include "engine/scene/Asset.h"
#include "engine/scene/Component.h"
#include "game/config/features/RewardFeatures.h"
#include "game/player/level/LevelSignals.h"

namespace engine {
class Sprite;
}

namespace game {

class SignalBus;

struct RewardItemData {
    std::string RewardItemId{}, ItemName{}, ItemSubText{};
    int LevelReward = 0;  // the milestone it belongs to
    int Amount = 0;
};
struct RewardItemIconData {
    engine::Ref<engine::Sprite> ItemIcon{};
    std::string IconURL{};
};

// One reward in a list.
class RewardItemView : public engine::Component {
public:
    virtual void SetData(const RewardItemData&, const RewardItemIconData&) {}
    DESCRIBED(RewardItemView)
};

// Name, icon and view template of each kind of reward.
class JourneyRewardAssetConfig : public engine::Asset {
public:
    struct RewardItemAssetData {
        std::string ItemName;
        engine::Ref<engine::Sprite> ItemIcon;
        engine::Ref<RewardItemView> ItemPrefab;
        DESCRIBED(RewardItemAssetData, ItemName, ItemIcon, ItemPrefab)
    };
    std::map<LevelRewardType, RewardItemAssetData> _rewardItemData;

    RewardItemAssetData GetRewardItemAssetData(LevelRewardType type) const;  // empty for a kind that has no entry
    engine::Ref<engine::Sprite> GetRewardItemIcon(LevelRewardType type) const;
    engine::Ref<RewardItemView> GetRewardItemViewPrefab(LevelRewardType type) const;
    std::string GetRewardItemName(LevelRewardType type) const { return GetRewardItemAssetData(type).ItemName; }
    DESCRIBED(JourneyRewardAssetConfig, _rewardItemData)
};

// One reward of a milestone.
class IRewardItem {
public:
    explicit IRewardItem(const JourneyRewardAssetConfig* assets) : assets_(assets) {}
    virtual ~IRewardItem() = default;
    virtual LevelRewardType Type() const = 0;
    virtual bool Stackable() const = 0;  // several are shown as one, with their sum
    virtual void ApplyReward() = 0;
    virtual RewardItemIconData GetItemIconData() const = 0;
    engine::Ref<RewardItemView> GetItemViewPrefab() const;

    RewardItemData Data;

protected:
    engine::Ref<const JourneyRewardAssetConfig> assets_;
};

class CoinRewardItem : public IRewardItem {
public:
    CoinRewardItem(RewardItemData data, SignalBus& signalBus, const JourneyRewardAssetConfig* assets);
    LevelRewardType Type() const override { return LevelRewardType::Coin; }
    bool Stackable() const override { return true; }
    void ApplyReward() override;
    RewardItemIconData GetItemIconData() const override;

private:
    SignalBus& signalBus_;
};

// The song of its id; without one, or when the player has that, the first song that the player lacks. Its data names
// the song once it is given.
class SongRewardItem : public IRewardItem {
public:
    SongRewardItem(RewardItemData data, const JourneyRewardAssetConfig* assets);
    LevelRewardType Type() const override { return LevelRewardType::Song; }
    bool Stackable() const override { return false; }
    void ApplyReward() override;
    RewardItemIconData GetItemIconData() const override { return {.IconURL = cover_}; }

private:
    std::string cover_;
};

// A reward as it is shown.
struct GroupedRewardItem {
    std::shared_ptr<IRewardItem> item;
    RewardItemData data;
};
// In the order of first appearance, with one entry for all stackable items of a kind.
std::vector<GroupedRewardItem> GroupStackableItem(const RewardItemList& items);

}  // namespace game

/*
 * Builds a centred row of prize items and scales them up one after another. SpawnAllRewards has to
 * run first: it makes the items at scale 0, which PlayRewardSpawnAnimation then grows to 1. Each
 * new call replaces the old row.
 */
#include "game/liveops/lavaquest/stage/LavaQuestGrandPrize.h"

#include "engine/motion/TweenValue.h"
#include "engine/scene/World.h"

namespace game {

void LavaQuestGrandPrize::SpawnAllRewards(const std::vector<LavaQuestRewardData>& rewardDatas) {
    // Stopped first, as the sequence may still be scaling the items destroyed next.
    _spawnSequence.Kill();
    for (const auto& item : std::exchange(_spawnedItems, {})) {
        if (item) engine::Destroy(*item);
    }
    if (!_rewardItem || !_itemParent) return;
    // Three items at a distance of 1 stand at -1, 0 and 1; a single one stands at 0.
    float x = -_itemDistance * (static_cast<float>(rewardDatas.size()) - 1) / 2;
    for (const LavaQuestRewardData& reward : rewardDatas) {
        engine::Entity& item = engine::TheWorld().Copy(_rewardItem->Owner(), _itemParent.Get());
        item.SetLocalPosition({x, 0, 0});
        item.SetLocalScale(engine::Vec3(0));
        item.Get<LavaQuestRewardItem>()->Initialize(reward);
        _spawnedItems.push_back(item);
        x += _itemDistance;
    }
}

void LavaQuestGrandPrize::PlayRewardSpawnAnimation(float startDelay) {
    _spawnSequence.Kill();
    engine::Sequence popIn;
    double at = startDelay;
    for (const auto& item : _spawnedItems) {
        popIn.Insert(at, engine::ScaleTo(*item, 1, _animationDuration).SetEase(engine::Ease::OutBack));
        at += _rewardSpawnDelay;
    }
    _spawnSequence = popIn.SetLife(*this);
}

}  // namespace game

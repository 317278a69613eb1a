#pragma once
#include "engine/motion/Sequence.h"
#include "game/liveops/lavaquest/stage/LavaQuestRewardItem.h"

namespace game {

// The grand prize over the crater: its items stand in a row.
class LavaQuestGrandPrize : public engine::Component {
public:
    engine::Ref<LavaQuestRewardItem> _rewardItem;  // of a template
    engine::Ref<engine::Entity> _itemParent;
    float _itemDistance = 1;
    float _rewardSpawnDelay = 0.15f, _animationDuration = 0.3f;

    void SpawnAllRewards(const std::vector<LavaQuestRewardData>& rewardDatas);  // hidden, until they pop in
    void PlayRewardSpawnAnimation(float startDelay);
    DESCRIBED(LavaQuestGrandPrize, _rewardItem, _itemParent, _itemDistance, _rewardSpawnDelay, _animationDuration)

private:
    void OnDestroyed() override { _spawnSequence.Kill(); }

    std::vector<engine::Ref<engine::Entity>> _spawnedItems;
    engine::Tween _spawnSequence;
};

}  // namespace game

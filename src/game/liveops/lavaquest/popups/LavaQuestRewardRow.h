#pragma once
#include "game/liveops/lavaquest/popups/LavaQuestRewardUI.h"

namespace game {

// A row of rewards that pop in one after the other. Its entries are used again.
class LavaQuestRewardRow : public engine::Component {
public:
    engine::Ref<LavaQuestRewardUI> _rewardItemPrefab;
    float _rewardSpawnDelay = 0.15f, _animationDuration = 0.5f;

    void SetRewards(const std::vector<LavaQuestRewardData>& rewards);  // hidden, until they pop in
    double PlayRewardSpawnAnimation(double startDelay);                // answers how long that takes
    std::size_t Count() const { return _shown; }
    DESCRIBED(LavaQuestRewardRow, _rewardItemPrefab, _rewardSpawnDelay, _animationDuration)

private:
    void OnDestroyed() override { _spawnSequence.Kill(); }

    std::vector<engine::Ref<LavaQuestRewardUI>> _items;
    std::size_t _shown = 0;
    engine::Tween _spawnSequence;
};

}  // namespace game

/*
 * Fills a row with reward entries and pops them in one after another. SetRewards has to come
 * first: it settles how many entries are shown, and the animation schedules just those. Entries
 * are copied from the prefab when the row is too short, and switched off rather than destroyed
 * when it is too long.
 */
#include "game/liveops/lavaquest/popups/LavaQuestRewardRow.h"

#include "engine/motion/Sequence.h"
#include "engine/scene/World.h"

namespace game {

void LavaQuestRewardRow::SetRewards(const std::vector<LavaQuestRewardData>& rewards) {
    _spawnSequence.Kill();
    _shown = _rewardItemPrefab ? rewards.size() : 0;
    while (_items.size() < _shown) {
        engine::Entity& item = engine::TheWorld().Copy(_rewardItemPrefab->Owner(), &Owner());
        _items.emplace_back(item.Get<LavaQuestRewardUI>());
    }
    for (std::size_t i = 0; i < _items.size(); ++i) {
        _items[i]->Owner().SetActive(i < _shown);
        if (i >= _shown) continue;
        _items[i]->Initialize(rewards[i]);
        _items[i]->SetAlpha(0);
    }
}

double LavaQuestRewardRow::PlayRewardSpawnAnimation(double startDelay) {
    _spawnSequence.Kill();
    // _shown is unsigned, so _shown - 1 below would wrap around at 0.
    if (_shown == 0) return 0;
    engine::Sequence spawning;
    for (std::size_t i = 0; i < _shown; ++i) {
        const auto begin = [item = _items[i], seconds = _animationDuration] { item->PlayAnimation(seconds); };
        spawning.CallAt(startDelay + _rewardSpawnDelay * static_cast<double>(i), {*this, begin});
    }
    _spawnSequence = spawning.SetLife(*this);
    // The start delay is not counted in: three entries at the default 0.15 and 0.5 give 0.8
    // seconds.
    return _rewardSpawnDelay * static_cast<double>(_shown - 1) + _animationDuration;
}

}  // namespace game

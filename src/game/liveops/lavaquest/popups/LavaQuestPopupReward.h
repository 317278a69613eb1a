#pragma once
#include "game/kit/container/Injected.h"
#include "game/liveops/lavaquest/LavaQuestRewards.h"
#include "game/liveops/lavaquest/popups/LavaQuestPopupController.h"

namespace game {

class GlobalItemRewardSongItem;
class LavaQuestRewardRow;
class LavaQuestService;

// Shows what a leap has earned: coins, then songs one by one.
class LavaQuestPopupReward : public LavaQuestPopupController, public Injected<LavaQuestPopupReward> {
public:
    engine::Ref<LavaQuestRewardRow> _coins;
    engine::Ref<GlobalItemRewardSongItem> _songRewardItemPrefab;
    engine::Ref<engine::Entity> _songContainer;
    float _rewardSpawnDelay = 0.15f;

    void Construct(LavaQuestService& lavaQuestService) { _lavaQuestService = &lavaQuestService; }
    void OnClaimClicked() override;
    DESCRIBED(LavaQuestPopupReward, _coins, _songRewardItemPrefab, _songContainer, _rewardSpawnDelay)

protected:
    void SetData(const engine::Any& data) override;
    double SpawnContent(double startTime) override;

private:
    std::string RewardText() const;

    LavaQuestService* _lavaQuestService = nullptr;
    LavaQuestPopupRewardData _cachedRewardData;
    std::vector<engine::Ref<engine::Entity>> _songs;
};

}  // namespace game

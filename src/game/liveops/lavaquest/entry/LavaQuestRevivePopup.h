#pragma once
#include "game/session/losing/screen/GameplayRevivePopup.h"

namespace game {

class LavaQuestRewardRow;
class LavaQuestService;

// Asks whoever loses a song of the quest whether to go on, and shows the grand prize that is at stake.
class LavaQuestRevivePopup : public GameplayRevivePopup {
public:
    engine::Ref<LavaQuestRewardRow> _rewards;
    DESCRIBED(LavaQuestRevivePopup, _rewards)

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void Inject(Container& container) override;

    SignalBus* _signalBus = nullptr;
    const LavaQuestService* _quest = nullptr;
};

}  // namespace game

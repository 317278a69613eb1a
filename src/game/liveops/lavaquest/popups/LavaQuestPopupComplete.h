#pragma once
#include "game/liveops/lavaquest/popups/LavaQuestPopupReward.h"

namespace game {

// The grand prize. Whoever has it goes home.
class LavaQuestPopupComplete : public LavaQuestPopupReward {
public:
    void OnClaimClicked() override;
    DESCRIBED(LavaQuestPopupComplete)

private:
    void OnHidden() override { Owner().SetActive(false); }
};

}  // namespace game

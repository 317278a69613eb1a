#pragma once
#include "game/liveops/lavaquest/popups/LavaQuestPopupController.h"

namespace game {

// The rules, at the first visit.
class LavaQuestPopupTutorial : public LavaQuestPopupController {
public:
    void OnClaimClicked() override;
    DESCRIBED(LavaQuestPopupTutorial)
};

}  // namespace game

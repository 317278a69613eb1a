#include "game/liveops/lavaquest/popups/LavaQuestPopupComplete.h"

#include "game/liveops/lavaquest/stage/LavaQuestScreenController.h"

namespace game {

void LavaQuestPopupComplete::OnClaimClicked() {
    LavaQuestPopupReward::OnClaimClicked();
    if (LavaQuestScreenController* lake = LavaQuestScreenController::Instance()) lake->OutScene();
}

}  // namespace game

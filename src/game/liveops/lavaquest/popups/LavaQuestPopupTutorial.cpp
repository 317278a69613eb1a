#include "game/liveops/lavaquest/popups/LavaQuestPopupTutorial.h"

#include "game/liveops/lavaquest/LavaQuestService.h"
#include "game/liveops/lavaquest/stage/LavaQuestEventManager.h"
#include "game/liveops/lavaquest/stage/LavaQuestScreenController.h"

namespace game {

void LavaQuestPopupTutorial::OnClaimClicked() {
    const LavaQuestScreenController* lake = LavaQuestScreenController::Instance();
    if (IsLeaving() || !lake) return;
    const LavaQuestService& quest = lake->Service();
    quest.Analytic().LogTutorialPopupClick(quest.CurrentModel().SessionId, quest.GetCurrentLocation(), "play");
    HidePopup();
    lake->EventManager->TriggerEvent(LavaQuestEventType::ShowTutorialComplete);
}

}  // namespace game

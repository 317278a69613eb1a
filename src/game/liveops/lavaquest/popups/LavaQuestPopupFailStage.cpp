#include "game/liveops/lavaquest/popups/LavaQuestPopupFailStage.h"

#include "engine/ui/widgets/Button.h"
#include "game/liveops/lavaquest/LavaQuestService.h"
#include "game/liveops/lavaquest/stage/LavaQuestScreenController.h"

namespace game {

void LavaQuestPopupFailStage::OnCreated() {
    LavaQuestPopupController::OnCreated();
    _homeButton->clicked += {this, &LavaQuestPopupFailStage::OnHomeClicked};
    _replayButton->clicked += {this, &LavaQuestPopupFailStage::OnReplayClicked};
}

void LavaQuestPopupFailStage::OnFrame() {
    const LavaQuestScreenController* lake = LavaQuestScreenController::Instance();
    const bool isOpen = lake && lake->Service().CurrentModel().State == LavaQuestState::WaitingForScreenEntry;
    if (_replayButton->Owner().OwnActive() != isOpen) _replayButton->Owner().SetActive(isOpen);
}

void LavaQuestPopupFailStage::OnHomeClicked() {
    LavaQuestScreenController* lake = LavaQuestScreenController::Instance();
    if (IsLeaving() || !lake) return;
    lake->OutScene();
    HidePopup();
}

void LavaQuestPopupFailStage::OnReplayClicked() {
    LavaQuestScreenController* lake = LavaQuestScreenController::Instance();
    if (IsLeaving() || !lake) return;
    lake->ReloadScene();
    HidePopup();
}

}  // namespace game

#include "game/liveops/lavaquest/popups/LavaQuestPoupFailStage.h"

#include "engine/ui/widgets/Button.h"
#include "game/liveops/lavaquest/popups/LavaQuestRewardRow.h"
#include "game/liveops/lavaquest/stage/LavaQuestEventManager.h"
#include "game/liveops/lavaquest/stage/LavaQuestScreenController.h"

namespace game {

static void Tell(LavaQuestEventType choice) {
    if (const auto* lake = LavaQuestScreenController::Instance()) lake->EventManager->TriggerEvent(choice);
}

void LavaQuestPoupFailStage::OnCreated() {
    LavaQuestPopupController::OnCreated();
    _giveUpButton->clicked += {this, &LavaQuestPoupFailStage::OnGiveUpClicked};
    _playOnButton->clicked += {this, &LavaQuestPoupFailStage::OnPlayOnClicked};
}

void LavaQuestPoupFailStage::SetData(const engine::Any& data) {
    const auto* rewards = data.Find<std::vector<LavaQuestRewardData>>();
    if (rewards && _rewards) _rewards->SetRewards(*rewards);
}

double LavaQuestPoupFailStage::SpawnContent(double startTime) {
    return _rewards ? _rewards->PlayRewardSpawnAnimation(startTime) : 0;
}

void LavaQuestPoupFailStage::OnGiveUpClicked() {
    if (IsLeaving()) return;
    Tell(LavaQuestEventType::GiveUp);
    HidePopup();
}

void LavaQuestPoupFailStage::OnPlayOnClicked() {
    if (IsLeaving()) return;
    Tell(LavaQuestEventType::Revive);
    LavaQuestScreenController::TryPlaySound(LavaQuestSoundName::Revive, 1);
    HidePopup();
}

}  // namespace game

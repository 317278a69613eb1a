#include "game/liveops/lavaquest/stage/LavaQuestUI.h"

#include "engine/base/math/Numbers.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"
#include "game/liveops/lavaquest/LavaQuestService.h"
#include "game/liveops/lavaquest/entry/LavaQuestTimer.h"
#include "game/liveops/lavaquest/stage/LavaQuestCamera.h"
#include "game/liveops/lavaquest/stage/LavaQuestScreenController.h"

namespace game {

// The bar is loaded later than the lake, so it reads here what was announced before it listened.
void LavaQuestUI::OnFirstFrame() {
    LavaQuestScreenController* lake = LavaQuestScreenController::Instance();
    _btnClose->clicked += {this, &LavaQuestUI::OnclickClose};
    if (!lake) return;
    if (auto* canvas = Owner().Get<engine::Canvas>()) canvas->camera = lake->GetCamera().Camera();
    lake->OnStageChanged += {this, &LavaQuestUI::UpdateStageText};
    lake->OnPlayerCountChanged += {this, &LavaQuestUI::UpdatePlayerCountText};
    if (_lavaQuestTimer) _lavaQuestTimer->Initialize(lake->Service());
    UpdateStageText(std::max(lake->CurrentStageIndex(), 0), false);
    UpdatePlayerCountText(lake->CurrentPlayerCount(), false);
}

void LavaQuestUI::OnDestroyed() {
    for (engine::Tween* tween : {&_countTween, &_stagePop, &_countPop}) tween->Kill();
}

engine::Tween LavaQuestUI::Pop(const engine::Label& label, float scale, double seconds) {
    return engine::ScaleTo(label.Owner(), scale, seconds).From(engine::Vec3(1)).SetLoops(2, engine::LoopKind::Yoyo);
}

void LavaQuestUI::UpdateStageText(int stageIndex, bool isPlaySound) {
    const LavaQuestScreenController* lake = LavaQuestScreenController::Instance();
    if (!_stageText || !lake) return;
    _stageText->text = std::to_string(stageIndex) + "/" + std::to_string(lake->Service().TotalMilestones());
    if (isPlaySound) LavaQuestScreenController::TryPlaySound(LavaQuestSoundName::Count, _soundVolume);
    _stagePop.Kill();
    _stagePop = Pop(*_stageText, 1.5f, 0.3);
}

void LavaQuestUI::UpdatePlayerCountText(int playerCount, bool isPlaySound) {
    const LavaQuestScreenController* lake = LavaQuestScreenController::Instance();
    if (!_playerCountText || !lake) return;
    const float ratio = static_cast<float>(_maxPlayer) / static_cast<float>(std::max(lake->MaxPlayers(), 1));
    const int shown = engine::RoundToInt(ratio * static_cast<float>(playerCount));
    _countTween.Kill();
    _countTween = engine::CountTo(*_playerCountText, _playerCount, shown, 0.5);
    _countPop.Kill();
    _countPop = Pop(*_playerCountText, 1.3f, 0.2);
    if (isPlaySound) LavaQuestScreenController::TryPlaySound(LavaQuestSoundName::Count, _soundVolume);
    _playerCount = shown;
}

void LavaQuestUI::OnclickClose() {
    LavaQuestScreenController* lake = LavaQuestScreenController::Instance();
    if (!lake) return;
    lake->OutScene();
    const LavaQuestModel& model = lake->Service().CurrentModel();
    lake->Service().Analytic().LogScreenClick(model.SessionId, model.CurrentMilestone + 1, "close");
}

}  // namespace game

#include "game/liveops/lavaquest/entry/LavaQuestPopupEvent.h"

#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/liveops/lavaquest/LavaQuestService.h"
#include "game/liveops/lavaquest/entry/LavaQuestTimer.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

namespace game {

void LavaQuestPopupEvent::OnCreated() {
    SVView::OnCreated();
    _closeButton->clicked += {this, &LavaQuestPopupEvent::OnCloseClicked};
    _okayButton->clicked += {this, &LavaQuestPopupEvent::OnCloseClicked};
    _playButton->clicked += {this, &LavaQuestPopupEvent::OnPlayClicked};
}

void LavaQuestPopupEvent::OnSet(const engine::Any& data) {
    auto* quest = data.Find<LavaQuestService>();
    if (!quest) return;
    if (!std::exchange(_lavaQuestService, quest)) {
        quest->OnEventStart += {this, &LavaQuestPopupEvent::Refresh};
        quest->OnEventEnd += {this, &LavaQuestPopupEvent::OnQuestEnd};
    }
    if (_lavaQuestTimer) _lavaQuestTimer->Initialize(*quest);
    if (_lavaQuestCooldownTimer) _lavaQuestCooldownTimer->Initialize(*quest);
    _descriptionText->text = LocalizationData::Fill("lava.offer.text", {{"{0}", quest->TotalMilestones()}});
    Refresh();
    quest->Analytic().LogStartPopupShow(quest->CurrentModel().SessionId, quest->GetCurrentLocation());
}

void LavaQuestPopupEvent::Refresh() { _visualState->SetState(_lavaQuestService->IsCooldownActive() ? 1 : 0); }

bool LavaQuestPopupEvent::Answer(const std::string& action) {
    const double now = engine::TheClock().unscaledTime;
    if (!_lavaQuestService || (_lastClickTime >= 0 && now - _lastClickTime < CLICK_COOLDOWN)) return false;
    _lastClickTime = now;
    _lavaQuestService->ShowPopupComplete();
    _lavaQuestService->Analytic().LogStartPopupClick(_lavaQuestService->CurrentModel().SessionId,
                                                     _lavaQuestService->GetCurrentLocation(), action);
    OnClose();
    return true;
}

void LavaQuestPopupEvent::OnCloseClicked() { Answer("close"); }
void LavaQuestPopupEvent::OnPlayClicked() {
    if (Answer("play")) _lavaQuestService->OpenLavaQuestScene();
}

}  // namespace game

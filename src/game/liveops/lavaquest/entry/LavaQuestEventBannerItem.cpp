#include "game/liveops/lavaquest/entry/LavaQuestEventBannerItem.h"

#include "engine/time/Clock.h"
#include "engine/ui/UiTweens.h"
#include "game/app/SceneManager.h"
#include "game/liveops/lavaquest/LavaQuestService.h"
#include "game/liveops/lavaquest/entry/LavaQuestTimer.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SV_Root.h"

namespace game {

constexpr double CLICK_COOLDOWN = 0.5;
enum Look : int { kOnTheWay, kAtTheTop, kResting, kNew };

void LavaQuestEventBannerItem::OnCreated() {
    EventBannerItem::OnCreated();
    if (!_lavaQuestService) return;
    if (_lavaQuestTimer) _lavaQuestTimer->Initialize(*_lavaQuestService);
    _lavaQuestService->OnEventStart += {this, &LavaQuestEventBannerItem::UpdateInfo};
    _lavaQuestService->OnEventEnd += {this, &LavaQuestEventBannerItem::OnQuestEnd};
    LocalizationData::OnLocalize() +=
        {*this, [this] { SetStage(_lavaQuestService->CurrentModel().CurrentMilestone, false); }};
    _lavaQuestService->Analytic().LogBannerShow(_lavaQuestService->CurrentModel().SessionId);
}

void LavaQuestEventBannerItem::UpdateInfo() {
    if (!_lavaQuestService) return;
    if (_lavaQuestService->IsCooldownActive()) {
        if (_iconNotification) _iconNotification->SetActive(false);
        return _visualState->SetState(kResting);
    }
    const LavaQuestModel& model = _lavaQuestService->CurrentModel();
    const bool isNew = model.State <= LavaQuestState::WaitingForScreenEntry;
    if (_iconNotification) _iconNotification->SetActive(!model.IsCheckingMilestone && !isNew);
    const bool isNews = !model.IsCheckingMilestoneBanner;
    if (isNews) {
        SetStage(model.BeforeMilestone, false);
        _lavaQuestService->UpdateBannerMilestone();
    }
    SetStage(model.CurrentMilestone, isNews);
    const bool isAtTop = model.CurrentMilestone >= _lavaQuestService->TotalMilestones();
    _visualState->SetState(isNew ? kNew : isAtTop ? kAtTheTop : kOnTheWay);
}

void LavaQuestEventBannerItem::SetStage(int stage, bool animate) {
    const int total = _lavaQuestService->TotalMilestones();
    if (_valueStageText) _valueStageText->text = LocalizationData::Fill("lava.stage", {{"{0}", stage}, {"{1}", total}});
    if (!_valueStageImage) return;
    const float part = static_cast<float>(stage) / static_cast<float>(total);
    engine::TheTweens().Kill(*_valueStageImage);
    if (!animate || _stageAnimDuration <= 0) _valueStageImage->fillAmount = part;
    else engine::FillTo(*_valueStageImage, part, _stageAnimDuration).SetEase(engine::Ease::OutCubic);
}

void LavaQuestEventBannerItem::OnButtonClicked() {
    const double now = engine::TheClock().unscaledTime;
    if (!_lavaQuestService || (_lastClickTime >= 0 && now - _lastClickTime < CLICK_COOLDOWN)) return;
    _lastClickTime = now;
    const bool isResult = SceneManager::CurrentScene() == Scenes::ResultUI;
    _lavaQuestService->Analytic().LogBannerClick(_lavaQuestService->CurrentModel().SessionId,
                                                 isResult ? "result" : "home");
    if (_lavaQuestService->IsCooldownActive()) {
        SV_Root::Instance().LoadPopup(PopupID::LavaQuestPopup, _lavaQuestService->AsPopupData(), true, 1);
    } else {
        _lavaQuestService->OpenLavaQuestScene();
    }
}

}  // namespace game

#include "game/ui/views/SVView.h"

#include "engine/scene/World.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/app/stack/SSMotion.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/views/SVTween.h"
#include "game/ui/views/SV_Root.h"
#include "game/ui/views/layers/SVManager.h"

namespace game {
namespace {

constexpr engine::Vec3 kWhole(1), kSmaller(0.75f);

}  // namespace

void SVView::OnCreated() {
    for (const engine::Ref<engine::Button>& button : _closeBtns) {
        if (button) button->clicked += {this, &SVView::OnClose};
    }
}
void SVView::OnEnabled() {
    if (IsStarted) OnEnableFS();
}
void SVView::OnFirstFrame() {
    OnEnableFS();
    IsStarted = true;
}
void SVView::OnDestroyed() {
    OnHide();
    if (SV_Root* root = SV_Root::Known()) root->ForgetView(*this);
}

void SVView::InternalInit() {
    const engine::RectBox& box = engine::RectBox::On(Owner());
    SavedRect = {box.AnchorMin(), box.AnchorMax()};
    Init();
}
engine::Started SVView::StartRoutine(engine::Routine routine) {
    transition_ = StartStep(std::move(routine));
    return transition_;
}
void SVView::PauseTransition() {
    StopCurrentTransition();
    ViewState = SVState::Pause;
}
void SVView::TakeOwnPlace() { engine::RectBox::On(Owner()).SetAnchors(SavedRect.anchorMin, SavedRect.anchorMax); }
void SVView::ForceShow() {
    StopCurrentTransition();
    TakeOwnPlace();
}
void SVView::ForceHide() {
    StopCurrentTransition();
    engine::RectBox::On(Owner()).SetAnchors(SavedRect.anchorMin - engine::Vec2(1),
                                            SavedRect.anchorMax - engine::Vec2(1));
}

// ---------------------------------------------------------------- coming and going
engine::Routine SVView::OnBeforeShow() {
    CacheState = std::exchange(ViewState, SVState::BeforeShow);
    co_return;
}
void SVView::OnAfterShow() { ScenePopupTracking::StoreCurrentPopup(Owner().name); }
void SVView::OnBeforeHide() {
    ScenePopupTracking::RemoveCurrentPopup(Owner().name);
    CacheState = std::exchange(ViewState, SVState::BeforeHide);
}

engine::Routine SVView::Show(SVPosition svPos) {
    MessageBus::Announce({MessageBusType::OnPopupOpen, {}});
    Owner().SetActive(true);
    TryTweeningCanvasGroup(true);
    if (useAinmation) {
        LogV2::Log("cheat fix anim show state view");
        co_await PlayShow();
    } else if (skipTween) {
        TakeOwnPlace();
    } else {
        co_await Move(svPos, Way::In);
    }
}
engine::Routine SVView::Hide(SVPosition svPos) {
    TryTweeningCanvasGroup(false);
    if (useAinmation) co_await PlayHide();
    else if (!skipTween) co_await Move(svPos, Way::Out);
}

engine::Routine SVView::Move(SVPosition position, Way way) {
    const bool comes = way == Way::In;
    const bool goesOn = CacheState == SVState::Pause;  // a stopped motion goes on from where it stands
    const TweenType ease = !svAnimation ? (comes ? showEase : HideEase)
                           : comes      ? svAnimation->showEase
                                        : svAnimation->hideEase;
    const engine::Ref<engine::RectBox> box = engine::RectBox::On(Owner());
    const engine::Vec2 side = SVManager::GetSVDirection(position);
    if (side != engine::Vec2(0)) {
        const engine::Vec2 own = SavedRect.anchorMin, outside = own + side;
        const engine::Vec2 from = goesOn ? box->AnchorMin() : comes ? outside : own;
        co_await SVTween::Anchor(box, Duration(), SavedRect.anchorMax - own, from, comes ? own : outside, ease);
        co_return;
    }
    TakeOwnPlace();
    if (position == SVPosition::ZoomIn || position == SVPosition::ZoomOut) {
        const engine::Vec3 from = goesOn ? Owner().LocalScale() : comes ? kSmaller : kWhole;
        co_await SVTween::Scale(box, Duration(), from, comes ? kWhole : kSmaller, ease);
    } else if (auto* group = Owner().Get<engine::CanvasGroup>()) {
        co_await SVTween::CanvasAlpha(group, Duration(), comes ? 0.0f : 1.0f, comes ? 1.0f : 0.0f);
    }
}

void SVView::TryTweeningCanvasGroup(bool isForward) {
    auto* group = Owner().Get<engine::CanvasGroup>();
    if (!group) return;
    const float to = isForward ? 1.0f : 0.0f;
    engine::TheTweens().Kill(*group);
    group->alpha = 1 - to;
    FadeTo(*group, to, TWEEN_DURATION).SetEase(engine::Ease::OutSine).SetUnscaled();
}

engine::Routine SVView::PlayShow() {
    if (!animationController) co_return;
    animationController->Reset(AnimType::SHOW);
    TakeOwnPlace();
    co_await engine::Seconds(animationController->Play(AnimType::SHOW));
}
engine::Routine SVView::PlayHide() {
    if (!animationController) co_return;
    animationController->Reset(AnimType::HIDE);
    co_await engine::Seconds(animationController->Play(AnimType::HIDE));
}

// ---------------------------------------------------------------- closing
// It takes its own entry out of the history, so a second tap closes nothing else.
void SVView::OnClose() {
    if (!svManager || isClosing || !svManager->Forget(Owner().name)) return;
    isClosing = ViewState != SVState::Hidden;  // it may be a screen below another one, which has no motion to wait for
    svManager->StartStep(CloseRoutine());
    svManager->StartStep(NotifyPopupClosedAsync());
}

// Both routines are steps of the manager, as the view may be destroyed before they end.
engine::Routine SVView::CloseRoutine() {
    SVManager& manager = *svManager;
    const TypeView type = typeView;
    const std::string name = Owner().name;
    co_await engine::NextFrame();
    MessageBus::Announce({MessageBusType::OnPopupClose, name});
    const SVHistory next = manager.svview_stack.empty() ? SVHistory() : manager.svview_stack.back();
    SV_Root::Instance().Follow(type, manager.GetView(next.stateName));
    manager.UpdateView(next.stateName, next.data);
}

engine::Routine SVView::NotifyPopupClosedAsync() {
    const engine::Ref<SVView> me = this;
    co_await engine::Seconds(Duration());
    if (me) SV_Root::Instance().NotifyPopupClosed(*me);
}

}  // namespace game

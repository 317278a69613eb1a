#include "game/ui/views/SVView.h"

#include "engine/scene/World.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/app/stack/SSMotion.h"
#include "game/kit/bus/MessageBus.h"
#include "game/ui/views/SVManager.h"
#include "game/ui/views/SVTween.h"
#include "game/ui/views/SV_Root.h"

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
    savedMin_ = box.AnchorMin(), savedMax_ = box.AnchorMax();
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
void SVView::ForceShow() {
    StopCurrentTransition();
    engine::RectBox::On(Owner()).SetAnchors(savedMin_, savedMax_);
}
void SVView::ForceHide() {
    StopCurrentTransition();
    engine::RectBox::On(Owner()).SetAnchors(savedMin_ - engine::Vec2(1), savedMax_ - engine::Vec2(1));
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
    FadeBeside(Way::In);
    if (useAinmation) {
        co_await PlayShow();
    } else if (skipTween) {
        engine::RectBox::On(Owner()).SetAnchors(savedMin_, savedMax_);
    } else {
        co_await Move(svPos, Way::In);
    }
}
engine::Routine SVView::Hide(SVPosition svPos) {
    FadeBeside(Way::Out);
    if (useAinmation) co_await PlayHide();
    else if (!skipTween) co_await Move(svPos, Way::Out);
}

engine::Routine SVView::Move(SVPosition position, Way way) {
    const bool comes = way == Way::In;
    const bool goesOn = CacheState == SVState::Pause;  // from where it was stopped
    const TweenType ease = !svAnimation ? (comes ? showEase : HideEase)
                           : comes      ? svAnimation->showEase
                                        : svAnimation->hideEase;
    const engine::Ref<engine::RectBox> box = engine::RectBox::On(Owner());
    const engine::Vec2 side = SVManager::GetSVDirection(position);
    if (side != engine::Vec2(0)) {
        const engine::Vec2 outside = savedMin_ + side;
        const engine::Vec2 from = goesOn ? box->AnchorMin() : comes ? outside : savedMin_;
        co_await SVTween::Anchor(box, Duration(), savedMax_ - savedMin_, from, comes ? savedMin_ : outside, ease);
        co_return;
    }
    box->SetAnchors(savedMin_, savedMax_);
    if (position == SVPosition::ZoomIn || position == SVPosition::ZoomOut) {
        const engine::Vec3 from = goesOn ? Owner().LocalScale() : comes ? kSmaller : kWhole;
        co_await SVTween::Scale(box, Duration(), from, comes ? kWhole : kSmaller, ease);
    } else if (auto* group = Owner().Get<engine::CanvasGroup>()) {
        co_await SVTween::CanvasAlpha(group, Duration(), comes ? 0.0f : 1.0f, comes ? 1.0f : 0.0f);
    }
}

// Also while it moves otherwise, and while the game's time stands still.
void SVView::FadeBeside(Way way) {
    auto* group = Owner().Get<engine::CanvasGroup>();
    if (!group) return;
    const float to = way == Way::In ? 1.0f : 0.0f;
    group->alpha = 1 - to;
    FadeTo(*group, to, TWEEN_DURATION).SetEase(engine::Ease::OutSine).SetUnscaled();
}

engine::Routine SVView::PlayShow() {
    if (!animationController) co_return;
    animationController->Reset(AnimType::SHOW);
    engine::RectBox::On(Owner()).SetAnchors(savedMin_, savedMax_);
    co_await engine::Seconds(animationController->Play(AnimType::SHOW));
}
engine::Routine SVView::PlayHide() {
    if (!animationController) co_return;
    animationController->Reset(AnimType::HIDE);
    co_await engine::Seconds(animationController->Play(AnimType::HIDE));
}

// ---------------------------------------------------------------- closing
void SVView::OnClose() {
    if (!svManager || std::exchange(isClosing, true)) return;  // a second tap
    svManager->StartStep(CloseRoutine());
    svManager->StartStep(NotifyPopupClosed());
}

engine::Routine SVView::CloseRoutine() {
    const engine::Ref<SVView> me = this;
    const engine::Ref<SVManager> manager = svManager;
    const TypeView type = typeView;
    const std::string name = Owner().name;
    if (!manager->Forget(name)) co_return;
    co_await engine::NextFrame();
    if (!manager) co_return;
    MessageBus::Announce({MessageBusType::OnPopupClose, name});
    const SVHistory next = manager->svview_stack.empty() ? SVHistory() : manager->svview_stack.back();
    manager->UpdateView(next.stateName, next.data);
    SV_Root::Instance().Follow(type, manager->GetView(next.stateName));
}

engine::Routine SVView::NotifyPopupClosed() {
    const engine::Ref<SVView> me = this;
    co_await engine::Seconds(Duration());
    if (me) SV_Root::Instance().NotifyPopupClosed(*me);
}

}  // namespace game

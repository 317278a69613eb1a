#include "game/tutorial/steps/TutorialStepSystem.h"

#include "engine/motion/TweenValue.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/app/SceneManager.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/session/tutorials/UITutorialStepTargetBinding.h"

namespace game {

using namespace engine;

namespace {

constexpr double kFlight = 1;  // seconds
constexpr float kFlightBow = 100;

Vec2 Heading(PointerDirection direction) {
    static const Vec2 kHeadings[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}, {1, 1}, {-1, 1}, {1, -1}, {-1, -1}};
    return glm::normalize(kHeadings[static_cast<int>(direction)]);
}

// A screen that is put away still answers, but has nothing to show.
bool CanBeShown(const Ref<UITutorialStep>& step) {
    if (!step || !step->target) return false;
    const Entity* parent = step->target->Owner().Parent();
    return parent && parent->Active() && Canvas::Of(*parent);
}

// Where the middle of a box appears among the children of an object that may be on another canvas.
Vec3 SeenIn(const Entity& parent, const RectBox& box) {
    return {Canvas::PointOn(parent, Canvas::Of(box.Owner())->ToScreen(box.WorldCenter())), 0};
}

}  // namespace

void TutorialStepSystem::Construct(SignalBus& signalBus) {
    signalBus_ = &signalBus;
    subscription_ = signalBus.Subscribe<RunTutorialStepSignal>({this, &TutorialStepSystem::OnRunTutorialStep});
}

void TutorialStepSystem::OnCreated() {
    handSize_ = _handRect->SizeDelta();
    _interactableContent->SetActive(false);
}

void TutorialStepSystem::OnLateFrame() {
    if (!isRunning_) return;
    if (SceneManager::CurrentScene() != scene_) return ResetAllTutorialSteps();
    if (isStepOver_ || !CanBeShown(step_)) return PlayNextTutorialStep();
    if (waitsForTap_) _pointer->Owner().SetLocalPosition(SeenIn(*_pointer->Owner().Parent(), *step_->target));
}

// --- from step to step

void TutorialStepSystem::OnRunTutorialStep(const RunTutorialStepSignal& signal) {
    if (signal.Steps.empty()) return;
    queue_.assign(signal.Steps.begin(), signal.Steps.end());
    tutorialID_ = signal.TutorialID;
    scene_ = SceneManager::CurrentScene();
    PlayNextTutorialStep();
}

void TutorialStepSystem::OnBackgroundButtonClicked() {
    if (!std::exchange(waitsForTap_, false) || !step_) return;
    const Ref<UITutorialStep> tapped = step_;
    // It is reported first: what the tap does may close its screen, or begin another tour.
    PlayNextTutorialStep();
    if (tapped) tapped->OnInteractEvent();
}

void TutorialStepSystem::OnKeyBack() {
    if (_later->Owner().Active()) OnLater();
    else OnBackgroundButtonClicked();
}

void TutorialStepSystem::PlayNextTutorialStep() {
    const Ref<UITutorialStep> finished = lifted_ ? step_ : nullptr;
    ResetStep();
    if (finished)
        signalBus_->Fire(
            TutorialStepFinishedSignal{tutorialID_, finished->Config.stepID, finished->AnalyticParameters});
    while (!queue_.empty() && !CanBeShown(queue_.front())) queue_.pop_front();
    isRunning_ = !queue_.empty();
    if (!isRunning_) return;
    step_ = queue_.front();
    queue_.pop_front();
    playing_ = StartStep(PlayStep());
}

void TutorialStepSystem::ResetAllTutorialSteps() {
    queue_.clear();
    ResetStep();
    isRunning_ = false;
}

void TutorialStepSystem::ResetStep() {
    playing_.End();
    motion_.Kill();
    Lock(false);
    waitsForTap_ = isStepOver_ = false;
    _interactableContent->SetActive(false);
    const Ref<UITutorialStep> step = std::exchange(step_, nullptr);
    const std::optional<Lifted> lifted = std::exchange(lifted_, std::nullopt);
    if (!lifted || !lifted->control) return;
    if (lifted->canvas) Destroy(*lifted->canvas);
    if (lifted->placeAndScale) {
        lifted->control->SetLocalPosition(lifted->placeAndScale->first);
        lifted->control->SetLocalScale(lifted->placeAndScale->second);
    }
    if (!lifted->wasActive) lifted->control->SetActive(false);
    if (step) step->OnResetState();
}

void TutorialStepSystem::Lock(bool on) const {
    if (on) EventSystemController::Instance().AddEventSystemLocker(*this);
    else EventSystemController::Instance().RemoveEventSystemLocker(*this);
}

// --- one step

Routine TutorialStepSystem::PlayStep() {
    if (step_->Delay > 0) {
        Lock(true);
        co_await Seconds(step_->Delay);
        Lock(false);
        if (!CanBeShown(step_)) co_return;
    }
    Lift(step_->target->Owner());
    _interactableContent->SetActive(true);
    _dimmedBackgroundImage->SetEnabled(step_->DimmedBackground);
    _pointer->Owner().SetActive(false);
    _later->Owner().SetActive(false);
    step_->OnStartStep();
    if (step_->StepType == TutorialStepType::HandPoint) {
        if (step_->DimmedBackground) ShowLater();
        ShowHand(step_->PointerInfo);
        waitsForTap_ = true;
        co_return;
    }
    co_await FlyToTarget();
    isStepOver_ = true;
    if (step_) step_->OnComplete();
    if (step_ && step_->flyTo) step_->flyTo->OnComplete();
}

void TutorialStepSystem::Lift(Entity& control) {
    lifted_ = Lifted{.control = &control, .canvas = nullptr, .wasActive = control.OwnActive()};
    control.SetActive(true);
    if (control.Get<Canvas>()) return;  // it has its order already
    lifted_->canvas = &control.Add<Canvas>();
    lifted_->canvas->sorts = true;
    lifted_->canvas->sortingOrder = highlightOrder;
}

// On the other half of the screen than the control.
void TutorialStepSystem::ShowLater() const {
    constexpr float kFromMiddle = 480;
    Entity& later = _later->Owner();
    const bool isControlHigh = SeenIn(*later.Parent(), *step_->target).y > 0;
    later.SetLocalPosition({0, isControlHigh ? -kFromMiddle : kFromMiddle, 0});
    later.SetActive(true);
}

void TutorialStepSystem::ShowHand(const TutorialStepPointerInfo& info) {
    if (info.Direction == PointerDirection::None) return;
    _pointer->Owner().SetActive(true);
    const Vec2 heading = Heading(info.Direction), size = info.Size == Vec2(0) ? handSize_ : info.Size;
    const Vec2 rest = info.Offset - heading * (step_->target->Size() + size) / 2.0f;
    Entity& hand = _handRect->Owner();
    _handRect->SetSizeDelta(size);
    hand.SetLocalAngles(info.UseCustomRotation ? info.RotationAngle
                                               : Vec3(0, 0, glm::degrees(std::atan2(-heading.x, heading.y))));
    Sequence motion;
    motion
        .Append(MoveLocalTo(hand, {rest, 0}, _moveDuration)
                    .From({rest - heading * _moveWidthPercent * size.x, 0})
                    .SetEase(Ease::InOutSine))
        .Join(ScaleTo(hand, 1.0f, _moveDuration).From(Vec3(1.25f)).SetEase(Ease::InOutSine));
    motion_ = motion.SetLoops(-1, LoopKind::Yoyo).SetTarget(*this);
}

Routine TutorialStepSystem::FlyToTarget() {
    const Ref<RectBox> goal = step_->flyTo ? step_->flyTo->targetRect : nullptr;
    if (!goal || !Canvas::Of(goal->Owner())) {
        LogV2::LogWarning("TargetFlyToRectTransform is null for MoveToPoint tutorial step");
        co_return;
    }
    Entity& control = *lifted_->control;
    const Vec3 from = control.LocalPosition(), to = SeenIn(*control.Parent(), *goal);
    lifted_->placeAndScale = {from, control.LocalScale()};
    Sequence flight;
    flight.Append(FollowPath(control, {(from + to) / 2.0f - Vec3(kFlightBow, 0, 0), to}, kFlight).SetEase(Ease::InQuad))
        .Join(ScaleTo(control, 0.0f, kFlight).SetEase(Ease::InBack));
    motion_ = flight.SetTarget(control);
    Lock(true);
    co_await Seconds(kFlight);
}

// --- the installer

class TutorialStepSystemInstaller : public GameFeatureInstaller {
public:
    Ref<Template> _system;

    bool CanInstall() const override { return true; }
    void Install(ContainerBuilder& builder) override {
        DeclareSignal<RunTutorialStepSignal>(builder);
        DeclareSignal<AddTutorialStepBindingSignal>(builder);
        DeclareSignal<TutorialStepFinishedSignal>(builder);
        DeclareSignal<AddTutorialStepTargetBindingSignal>(builder);
        GameFeatureInstaller::Install(builder);
    }
    void OnContainerBuilt(Container& resolver) override {
        running_ = &resolver.Instantiate(_system->Root());
        running_->GetWorld().MakePersistent(*running_);
    }
    void OnDisposeCallBack(Container&) override {
        if (running_) Destroy(*running_);
    }
    DESCRIBED(TutorialStepSystemInstaller, _system)

private:
    Ref<Entity> running_;
};

}  // namespace game

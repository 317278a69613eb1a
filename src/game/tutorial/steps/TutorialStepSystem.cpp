/*
 * Plays a queue of tutorial steps one at a time. A signal fills the queue, and
 * PlayNextTutorialStep starts a coroutine for the next step that can be shown. A pointing step
 * then waits for a tap, while a flying step raises isStepOver_ and OnLateFrame moves on. Every
 * step is undone by ResetStep, so whatever is changed on its control has to be recorded in lifted_
 * first.
 */
#include "game/tutorial/steps/TutorialStepSystem.h"

#include "engine/motion/TweenValue.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/layout/SizeFitter.h"
#include "game/app/SceneManager.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/session/tutorials/UITutorialStepTargetBinding.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

namespace {

constexpr double kFlight = 1;  // seconds
constexpr float kFlightBow = 100;
constexpr float kMargin = 24;    // between a bubble and the edge of the screen
constexpr float kTip = 26;       // how far a bubble's tip stands out
constexpr float kTipInset = 14;  // how far the tip reaches in where the edge is round
constexpr float kRing = 12;      // how much wider than the control the ring is, on each side

Vec2 Heading(PointerDirection direction) {
    // In the order of PointerDirection from Up = 0, so None, which is -1, must be kept out by the
    // caller. Diagonals are shortened to length 1: TopRight gives about (0.71, 0.71).
    static const Vec2 kHeadings[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}, {1, 1}, {-1, 1}, {1, -1}, {-1, -1}};
    return glm::normalize(kHeadings[static_cast<int>(direction)]);
}

// A screen that is put away still answers, but has nothing to show.
bool CanBeShown(const Ref<UITutorialStep>& step) {
    if (!step || !step->target) return false;
    // The parent is asked, not the target, because Lift switches on a target that is inactive
    // itself.
    const Entity* parent = step->target->Owner().Parent();
    return parent && parent->Active() && Canvas::Of(*parent);
}

// Where a place on a box appears among the children of an object that may be on another canvas.
Vec2 SeenIn(const Entity& parent, const RectBox& box, Vec3 world) {
    return Canvas::PointOn(parent, Canvas::Of(box.Owner())->ToScreen(world));
}
Rect AreaIn(const Entity& parent, const RectBox& box) {
    const auto corners = box.WorldCorners();
    // Two opposite corners are enough; min and abs below keep the size positive whichever way
    // round they arrive.
    const Vec2 one = SeenIn(parent, box, corners[0]), other = SeenIn(parent, box, corners[2]);
    const Vec2 low = glm::min(one, other), size = glm::abs(other - one);
    return {low.x, low.y, size.x, size.y};
}

}  // namespace

void TutorialStepSystem::Construct(SignalBus& signalBus) {
    signalBus_ = &signalBus;
    subscription_ = signalBus.Subscribe<RunTutorialStepSignal>({this, &TutorialStepSystem::OnRunTutorialStep});
}

void TutorialStepSystem::OnCreated() {
    // Kept for steps that give no size of their own, since ShowBubble overwrites the size on the
    // hand.
    handSize_ = _handRect->SizeDelta();
    _interactableContent->SetActive(false);
}

void TutorialStepSystem::OnLateFrame() {
    if (!isRunning_) return;
    if (SceneManager::CurrentScene() != scene_) return ResetAllTutorialSteps();
    // Covers a finished flight as well as a control that was destroyed or whose screen was closed
    // during its step.
    if (isStepOver_ || !CanBeShown(step_)) return PlayNextTutorialStep();
    // Placed anew each frame, so the bubble and the ring follow a control that moves.
    if (waitsForTap_) PlaceBubble();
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
    // Clearing the flag makes a second tap do nothing until another bubble waits. A flying step
    // does not set it, so taps pass without effect.
    if (!std::exchange(waitsForTap_, false) || !step_) return;
    const Ref<UITutorialStep> tapped = step_;
    // It is reported first: what the tap does may close its screen, or begin another tour.
    PlayNextTutorialStep();
    if (tapped) tapped->OnInteractEvent();
}

void TutorialStepSystem::OnKeyBack() {
    // On a dimmed screen the back key leaves the whole tour; otherwise it counts as a tap.
    if (_later->Owner().Active()) OnLater();
    else OnBackgroundButtonClicked();
}

void TutorialStepSystem::PlayNextTutorialStep() {
    // Only a step that was lifted has really begun; one dropped during its delay is not reported.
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

// Ends the tour without a TutorialStepFinishedSignal for the step that was on.
void TutorialStepSystem::ResetAllTutorialSteps() {
    queue_.clear();
    ResetStep();
    isRunning_ = false;
}

void TutorialStepSystem::ResetStep() {
    // The coroutine and the motion stop first, or they could still change the control after it is
    // put back.
    playing_.End();
    motion_.Kill();
    // Needed here because the step may be cut off in its delay, and because a flight leaves its
    // lock on.
    Lock(false);
    waitsForTap_ = isStepOver_ = false;
    _interactableContent->SetActive(false);
    // Both members are empty before OnResetState is raised, so a listener that resets the tour
    // does not undo the step twice.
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
        // Ends without raising isStepOver_; OnLateFrame makes the same check and moves on.
        if (!CanBeShown(step_)) co_return;
    }
    Lift(step_->target->Owner());
    _interactableContent->SetActive(true);
    _dimmedBackgroundImage->SetEnabled(step_->DimmedBackground);
    _pointer->Owner().SetActive(false);
    _ring->Owner().SetActive(false);
    _later->Owner().SetActive(step_->DimmedBackground);
    step_->OnStartStep();
    if (step_->StepType == TutorialStepType::HandPoint) {
        ShowBubble(*step_);
        waitsForTap_ = true;
        // The coroutine is done, but the step lasts until a tap, even when its direction is None
        // and no bubble is seen.
        co_return;
    }
    co_await FlyToTarget();
    // Only a flag, since PlayNextTutorialStep would end this very coroutine from within.
    isStepOver_ = true;
    if (step_) step_->OnComplete();
    // Checked again, because a listener of the first event may have ended the tour.
    if (step_ && step_->flyTo) step_->flyTo->OnComplete();
}

void TutorialStepSystem::Lift(Entity& control) {
    lifted_ = Lifted{.control = &control, .canvas = nullptr, .wasActive = control.OwnActive()};
    control.SetActive(true);
    // The canvas in lifted_ stays null here, so ResetStep does not destroy one that belongs to the
    // control.
    if (control.Get<Canvas>()) return;  // it is drawn in an order of its own already
    lifted_->canvas = &control.Add<Canvas>();
    lifted_->canvas->sorts = true;
    lifted_->canvas->sortingOrder = highlightOrder;
}

void TutorialStepSystem::ShowBubble(const UITutorialStep& step) {
    const TutorialStepPointerInfo& info = step.PointerInfo;
    if (info.Direction == PointerDirection::None) return;
    _pointer->Owner().SetActive(true);
    _ring->Owner().SetActive(true);
    _words->Owner().SetActive(!step.words.empty());
    _words->text = step.words.empty() ? "" : LocalizationData::Get(step.words);
    _handRect->SetSizeDelta(info.Size == Vec2(0) ? handSize_ : info.Size);
    _handRect->Owner().SetLocalAngles(info.UseCustomRotation ? info.RotationAngle : Vec3(0));
    // The bubble swings between its place and a point further from the control: with 0.15 and a
    // height of 200 that is 30 units against the heading.
    const Vec2 start = -PlaceBubble() * _moveWidthPercent * _bubble->Height();
    Sequence motion;
    motion.Append(MoveLocalTo(_bubble->Owner(), Vec3(0), _moveDuration).From({start, 0}).SetEase(Ease::InOutSine))
        .Join(ScaleTo(_handRect->Owner(), 1.0f, _moveDuration).From(Vec3(1.25f)).SetEase(Ease::InOutSine));
    // It has no end of its own; ResetStep kills it.
    motion_ = motion.SetLoops(-1, LoopKind::Yoyo).SetTarget(*this);
}

// Beside the control, on the side from which the hand points, and wholly on the screen. Where there is no room below or
// above the control, the hand points from the other side. Answers where to.
Vec2 TutorialStepSystem::PlaceBubble() const {
    const TutorialStepPointerInfo& info = step_->PointerInfo;
    if (info.Direction == PointerDirection::None) return Vec2(0);
    const Entity& layer = *_pointer->Owner().Parent();
    const Rect screen = RectBox::Need(layer).Area(),
               control = AreaIn(layer, step_->pointsAt ? *step_->pointsAt : *step_->target);
    Vec2 heading = Heading(info.Direction);
    // True for Left and Right alone; diagonals are placed above or below.
    const bool isBeside = heading.y == 0;
    // A hand that points right stands to the left of the control, so the room is what lies between
    // the screen's left edge and the control.
    const float room = !isBeside       ? screen.width
                       : heading.x > 0 ? control.x - screen.x
                                       : screen.Right() - control.Right();
    // With 400 units of room beside the control, the bubble may be 400 - 48 - 26 = 326 wide.
    _bubble->Owner().Get<SizeFitter>()->widest = room - 2 * kMargin - (isBeside ? kTip : 0);
    // The size read below must already fit the new width.
    LayoutNow(_bubble->Owner());

    // From center to center: for a control 100 high and a bubble 200 high, 50 + 100 + 12 + 26 =
    // 188, so the tip ends at the ring.
    const Vec2 half = _bubble->Size() / 2.0f,
               distance = Vec2(control.width, control.height) / 2.0f + half + kRing + kTip;
    const Vec2 low = Vec2(screen.x, screen.y) + half + kMargin,
               high = Vec2(screen.Right(), screen.Top()) - half - kMargin;
    const Vec2 center = control.Center() + info.Offset;
    // A sideways heading has y = 0, which the flip leaves as it is.
    if (const float y = center.y - heading.y * distance.y; y < low.y || y > high.y) heading.y = -heading.y;
    // The inner max keeps the bounds in order when the bubble is larger than the screen; the low
    // edge then wins.
    const Vec2 place = glm::clamp(center - heading * distance, low, glm::max(low, high));
    _pointer->Owner().SetLocalPosition({place, 0});
    // How far the tip may slide from the middle, leaving out the round ends: a bubble of 300 by
    // 100 gives 150 - 50 = 100.
    const Vec2 inner = glm::max(half - half.y, Vec2(0)), towards = control.Center() - place;
    _tip->Owner().SetLocalPosition(
        isBeside ? Vec3(std::copysign(half.x - kTipInset, heading.x), 0, 0)
                 : Vec3(std::clamp(towards.x, -inner.x, inner.x), std::copysign(half.y, heading.y), 0));

    // The ring is cut at the screen's edge: a control that begins 5 units inside it would put the
    // ring at -7, so it starts at 0.
    const float left = std::max(control.x - kRing, screen.x), right = std::min(control.Right() + kRing, screen.Right());
    const float foot = std::max(control.y - kRing, screen.y), top = std::min(control.Top() + kRing, screen.Top());
    _ring->Owner().SetLocalPosition({(left + right) / 2, (foot + top) / 2, 0});
    _ring->SetSizeDelta({right - left, top - foot});
    return heading;
}

Routine TutorialStepSystem::FlyToTarget() {
    const Ref<RectBox> goal = step_->flyTo ? step_->flyTo->targetRect : nullptr;
    if (!goal || !Canvas::Of(goal->Owner())) {
        // The step still counts as over, and PlayStep goes on to its OnComplete events.
        LogV2::LogWarning("TargetFlyToRectTransform is null for MoveToPoint tutorial step");
        co_return;
    }
    Entity& control = *lifted_->control;
    const Vec3 from = control.LocalPosition(), to(SeenIn(*control.Parent(), *goal, goal->WorldCenter()), 0);
    // Recorded before the flight starts, so that ResetStep can bring the control back from any
    // point of it.
    lifted_->placeAndScale = {from, control.LocalScale()};
    Sequence flight;
    // The path bends through a point 100 to the left of the middle: from (0, 0) to (200, 300) it
    // passes (0, 150).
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
        // UITutorialStepBinding subscribes only where its signal has been declared.
        DeclareSignal<RunTutorialStepSignal>(builder);
        DeclareSignal<AddTutorialStepBindingSignal>(builder);
        DeclareSignal<TutorialStepFinishedSignal>(builder);
        DeclareSignal<AddTutorialStepTargetBindingSignal>(builder);
        GameFeatureInstaller::Install(builder);
    }
    void OnContainerBuilt(Container& resolver) override {
        running_ = &resolver.Instantiate(_system->Root());
        // The system has to outlive changes of scene, so it is destroyed by hand when the
        // container goes.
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

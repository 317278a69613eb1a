/*
 * Leads one question from its first second to its single answer. Show() wires the buttons and
 * starts the countdown as a routine of the view. A press, a chosen version and the end of the time
 * all go through Finish(), which stops the clock and lets only the first of them report.
 */
#include "game/session/endless/UIEndlessModePresenter.h"

#include "engine/time/Clock.h"
#include "engine/ui/widgets/Button.h"
#include "game/kit/logging/LogV2.h"
#include "game/session/endless/IUIEndlessMode.h"

namespace game {
namespace {

// A countdown of 3 seconds therefore times out after about 3.5.
constexpr float kOver = -0.5f;  // the player sees the 0 for a moment

void Use(const engine::Ref<engine::Button>& button, const engine::Delegate<void()>& press) {
    if (!button) return;
    // Views are used again by later presenters, so older handlers must go first, or one press
    // would reach them too.
    button->clicked.Clear();
    button->clicked += press;
}

}  // namespace

UIEndlessModePresenter::UIEndlessModePresenter(IUIEndlessMode& view, float maxTime, float skipTime)
    : view_(view), skipTime_(skipTime), currentTime_(maxTime) {
    view.SetMaxTime(maxTime);
}

UIEndlessModePresenter::~UIEndlessModePresenter() {
    // The routine belongs to the view but works on this object's members, so it must not outlive
    // it.
    if (countDown_.run) countDown_.End();
}

void UIEndlessModePresenter::Show(EndlessAnswers answers) {
    answers_ = std::move(answers);
    // Comes before the countdown, because the view's Show() may already need the delegates handed
    // over here.
    RegisterEvents();
    view_->UpdateTimerUI(currentTime_);
    countDown_ = view_->Start(CountDown());
}

void UIEndlessModePresenter::RegisterEvents() {
    using Me = UIEndlessModePresenter;
    Use(view_->playButton, {this, &Me::OnPlayPress});
    Use(view_->cancelButton, {this, &Me::OnCancelPress});
    Use(view_->bgButton, {this, &Me::OnBackGroundButtonPressed});
    if (auto* offering = dynamic_cast<IUIEndlessModeWithDifficultySelection*>(view_.Get())) {
        // A press on a version only stops the clock. isAnswered_ stays false, so the choice that
        // follows a moment later still gets through Finish().
        offering->SetupDifficultySelection({this, &Me::StopCountDown}, {this, &Me::OnDifficultySelected},
                                           {this, &Me::OnPlayPress});
    }
}

engine::Routine UIEndlessModePresenter::CountDown() {
    co_await view_->Show();
    while (!isCountDownStop_) {
        co_await engine::NextFrame();
        currentTime_ -= engine::TheClock().delta;
        UpdateTimerUI();
    }
}

void UIEndlessModePresenter::UpdateTimerUI() {
    // A press may stop the clock while CountDown() waits for its frame; the routine then subtracts
    // once more, and this keeps it from reporting a time-out as well.
    if (isCountDownStop_) return;
    if (currentTime_ > kOver) return view_->UpdateTimerUI(currentTime_);
    Finish();
    LogV2::Log("SpeedModeUI - Out of time");
    view_->UpdateTimerUI(0);
    view_->Close();
    if (answers_.OnOutOfTime) answers_.OnOutOfTime();
}

bool UIEndlessModePresenter::Finish() {
    StopCountDown();
    // exchange() returns the old value, so the first call yields true and each later one false.
    return !std::exchange(isAnswered_, true);
}

void UIEndlessModePresenter::OnPlayPress() {
    if (!Finish()) return;
    view_->Close();
    if (answers_.OnPlayEndlessMode) answers_.OnPlayEndlessMode();
}

void UIEndlessModePresenter::OnCancelPress() {
    if (Finish() && answers_.OnCancelEndlessMode) answers_.OnCancelEndlessMode();
}

void UIEndlessModePresenter::OnBackGroundButtonPressed() {
    // With 2 seconds left and a skip of 1, the view shows 1 at once. With 0.4 left the result is
    // -0.6, which is below kOver and times out immediately.
    currentTime_ -= skipTime_;
    UpdateTimerUI();
}

void UIEndlessModePresenter::OnDifficultySelected(const std::shared_ptr<ConfigSongDataItem>& song) {
    if (!Finish()) return;
    view_->Close();
    if (answers_.OnPlayMultiDiff) answers_.OnPlayMultiDiff(song);
}

}  // namespace game

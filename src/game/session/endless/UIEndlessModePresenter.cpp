#include "game/session/endless/UIEndlessModePresenter.h"

#include "engine/time/Clock.h"
#include "engine/ui/widgets/Button.h"
#include "game/kit/logging/LogV2.h"
#include "game/session/endless/UIEndlessModeWithMultiDiff.h"

namespace game {
namespace {

constexpr float kOver = -0.5f;  // the player sees the 0 for a moment

void Use(const engine::Ref<engine::Button>& button, engine::Delegate<void()> press) {
    if (!button) return;
    button->clicked.Clear();
    if (press) button->clicked += press;
}

}  // namespace

UIEndlessModePresenter::UIEndlessModePresenter(UIEndlessMode& view, float maxTime, float skipTime)
    : view_(view), maxTime_(maxTime), skipTime_(skipTime), currentTime_(maxTime) {}

void UIEndlessModePresenter::Show(Answers answers) {
    answers_ = std::move(answers);
    view_->SetMaxTime(maxTime_);
    view_->UpdateTimerUI(maxTime_);
    const auto me = shared_from_this();
    Use(view_->playButton, [me] { me->OnPlayPress(); });
    Use(view_->cancelButton, [me] { me->OnCancelPress(); });
    Use(view_->bgButton, [me] { me->OnBackGroundButtonPressed(); });
    if (auto* offering = dynamic_cast<UIEndlessModeWithMultiDiff*>(view_.Get())) {
        offering->onDifficultySelected.Clear();
        offering->onDifficultySelected +=
            [me](const std::shared_ptr<ConfigSongDataItem>& song) { me->OnDifficultyPress(song); };
    }
    view_->Start(CountDown());
}

engine::Routine UIEndlessModePresenter::CountDown() {
    const auto me = shared_from_this();
    co_await view_->Show();
    while (!isAnswered_) {
        co_await engine::NextFrame();
        if (isAnswered_) break;
        currentTime_ -= engine::TheClock().delta;
        UpdateTimerUI();
    }
}

void UIEndlessModePresenter::UpdateTimerUI() {
    if (currentTime_ > kOver) return view_->UpdateTimerUI(currentTime_);
    if (!Finish()) return;
    LogV2::Log("SpeedModeUI - Out of time");
    view_->UpdateTimerUI(0);
    view_->Close();
    if (answers_.OnOutOfTime) answers_.OnOutOfTime();
}

bool UIEndlessModePresenter::Finish() {
    if (std::exchange(isAnswered_, true)) return false;
    Use(view_->playButton, {});
    Use(view_->cancelButton, {});
    Use(view_->bgButton, {});
    return true;
}

void UIEndlessModePresenter::OnPlayPress() {
    const auto me = shared_from_this();
    if (!Finish()) return;
    view_->Close();
    if (answers_.OnPlayEndlessMode) answers_.OnPlayEndlessMode();
}

void UIEndlessModePresenter::OnCancelPress() {
    const auto me = shared_from_this();
    if (Finish() && answers_.OnCancelEndlessMode) answers_.OnCancelEndlessMode();
}

void UIEndlessModePresenter::OnBackGroundButtonPressed() {
    const auto me = shared_from_this();
    currentTime_ -= skipTime_;
    UpdateTimerUI();
}

void UIEndlessModePresenter::OnDifficultyPress(const std::shared_ptr<ConfigSongDataItem>& song) {
    const auto me = shared_from_this();
    if (!Finish()) return;
    if (answers_.OnPlayMultiDiff) answers_.OnPlayMultiDiff(song);
    view_->Close();
}

}  // namespace game

#pragma once
#include "engine/time/Routine.h"
#include "game/session/endless/EndlessAnswers.h"

namespace game {

class IUIEndlessMode;

// Leads through one question: counts its seconds, and gives exactly one answer. It falls silent when it is dropped.
class UIEndlessModePresenter : public engine::Object {
public:
    UIEndlessModePresenter(IUIEndlessMode& view, float maxTime, float skipTime);
    ~UIEndlessModePresenter() override;
    void Show(EndlessAnswers answers);

    void OnPlayPress();
    void OnCancelPress();
    void OnBackGroundButtonPressed();  // seconds pass faster

private:
    void RegisterEvents();
    void OnDifficultySelected(const std::shared_ptr<ConfigSongDataItem>& song);
    engine::Routine CountDown();
    void StopCountDown() { isCountDownStop_ = true; }
    void UpdateTimerUI();
    bool Finish();  // false when the answer was given before

    engine::Ref<IUIEndlessMode> view_;
    EndlessAnswers answers_;
    engine::Started countDown_;
    const float skipTime_;
    float currentTime_;
    bool isCountDownStop_ = false, isAnswered_ = false;
};

}  // namespace game

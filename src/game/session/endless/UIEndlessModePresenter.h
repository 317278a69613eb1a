#pragma once
#include "engine/scene/Component.h"

namespace game {

class UIEndlessMode;
struct ConfigSongDataItem;

// Leads through one question: counts its seconds, and gives exactly one answer.
class UIEndlessModePresenter : public std::enable_shared_from_this<UIEndlessModePresenter> {
public:
    using Answer = engine::Delegate<void()>;
    struct Answers {
        Answer OnPlayEndlessMode, OnCancelEndlessMode, OnOutOfTime;
        engine::Delegate<void(const std::shared_ptr<ConfigSongDataItem>&)> OnPlayMultiDiff;
    };
    UIEndlessModePresenter(UIEndlessMode& view, float maxTime, float skipTime);
    void Show(Answers answers);

    void OnPlayPress();
    void OnCancelPress();
    void OnBackGroundButtonPressed();  // seconds pass faster
    void OnDifficultyPress(const std::shared_ptr<ConfigSongDataItem>& song);

private:
    engine::Routine CountDown();
    bool Finish();  // false when the answer was given before
    void UpdateTimerUI();

    engine::Ref<UIEndlessMode> view_;
    Answers answers_;
    const float maxTime_, skipTime_;
    float currentTime_;
    bool isAnswered_ = false;
};

}  // namespace game

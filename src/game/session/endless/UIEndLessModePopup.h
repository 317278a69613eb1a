#pragma once
#include "game/session/endless/UIEndlessModePresenter.h"

namespace game {

class SpeedModeUI;
class UIEndlessModeWithMultiDiff;

// Asks after the first round of a song whether the player wants more of it. Which way is a matter of features.
class UIEndLessModePopup : public engine::Component {
public:
    engine::Ref<SpeedModeUI> speedModeUI;
    engine::Ref<UIEndlessMode> oldUIEndlessMode;
    engine::Ref<UIEndlessModeWithMultiDiff> multiDifficultyUI;
    engine::Ref<engine::Entity> backgroundImage;

    void Show(UIEndlessModePresenter::Answers answers);
    bool Showing() const { return backgroundImage && backgroundImage->Active(); }
    static float GetCountDownTime();
    static float GetTimeSkipPerPress();

    DESCRIBED(UIEndLessModePopup, speedModeUI, oldUIEndlessMode, multiDifficultyUI, backgroundImage)

private:
    UIEndlessMode& ChooseView() const;
    void Close() const;
};

}  // namespace game

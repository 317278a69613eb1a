#pragma once
#include "engine/scene/Component.h"
#include "game/session/endless/EndlessAnswers.h"

namespace game {

class IUIEndlessMode;
class UIEndlessModePresenter;

// Asks after the first round of a song whether the player wants more of it. Which way is a matter of features.
class UIEndLessModePopup : public engine::Component {
public:
    engine::Ref<IUIEndlessMode> speedModeUI, oldUIEndlessMode, multiDifficultyUI;
    engine::Ref<engine::Entity> backgroundImage;
    engine::Ref<engine::Entity> score;  // makes room for the title where the screen is too low for both

    std::vector<engine::Ref<engine::Entity>> crowns;  // what promises them, where the play gives any

    void Show(EndlessAnswers answers);
    void Refuse() const;  // as its "No, thanks" does
    void Close() const;
    static float GetCountDownTime();
    static float GetTimeSkipPerPress();

    DESCRIBED(UIEndLessModePopup, speedModeUI, oldUIEndlessMode, multiDifficultyUI, backgroundImage, score, crowns)

private:
    IUIEndlessMode& ChooseView() const;
    std::shared_ptr<UIEndlessModePresenter> presenter_;
};

}  // namespace game

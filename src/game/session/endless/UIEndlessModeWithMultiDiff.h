/*
 * Joins the plain countdown view with the interface for choosing a version. The presenter finds
 * that second base by a dynamic_cast, so inheriting it is what gets the view its delegates.
 */
#pragma once
#include "game/session/endless/UIEndlessMode.h"

namespace engine {
class Image;
}

namespace game {

class DifficultySelectionUI;

// Offers harder versions of the song, too.
class UIEndlessModeWithMultiDiff : public UIEndlessMode, public IUIEndlessModeWithDifficultySelection {
public:
    engine::Ref<DifficultySelectionUI> difficultySelectionUI;
    engine::Ref<engine::Image> fillImage;  // runs out

    void SetupDifficultySelection(EndlessAnswers::Answer onButtonPressed,
                                  EndlessAnswers::SongAnswer onDifficultySelected,
                                  EndlessAnswers::Answer onEndlessModeSelected) override;
    engine::Task<> Show() override;
    void UpdateTimerUI(float currentValue) override;

    DESCRIBED(UIEndlessModeWithMultiDiff, difficultySelectionUI, fillImage)

private:
    // Empty until SetupDifficultySelection() is called, and kept because the panel is set up only
    // later, in Show().
    EndlessAnswers::Answer onButtonPressed_, onEndlessModeSelected_;
    EndlessAnswers::SongAnswer onDifficultySelected_;
};

}  // namespace game

#pragma once
#include "game/session/endless/UIEndlessMode.h"

namespace game {

// Offers harder versions of the song, too.
class UIEndlessModeWithMultiDiff : public UIEndlessMode {
public:
    engine::Ref<engine::Image> fillImage;          // runs out
    engine::Ref<engine::Entity> difficultyRow;     // holds a button for each
    engine::Ref<engine::Button> difficultyButton;  // of a template

    engine::Event<const std::shared_ptr<ConfigSongDataItem>&> onDifficultySelected;

    engine::Task<> Show() override;
    void UpdateTimerUI(float currentValue) override;

    DESCRIBED(UIEndlessModeWithMultiDiff, fillImage, difficultyRow, difficultyButton)

private:
    void OfferDifficulties();
};

}  // namespace game

/*
 * Extends the plain countdown with a choice of harder versions. SetupDifficultySelection() only
 * stores the delegates; Show() passes them to the selection panel, so the setup has to come first.
 * Each time update goes to the number and to the fill image.
 */
#include "game/session/endless/UIEndlessModeWithMultiDiff.h"

#include "engine/ui/Image.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/player/GlobalService.h"
#include "game/songlists/difficulty/DifficultySelectionUI.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

void UIEndlessModeWithMultiDiff::SetupDifficultySelection(EndlessAnswers::Answer onButtonPressed,
                                                          EndlessAnswers::SongAnswer onDifficultySelected,
                                                          EndlessAnswers::Answer onEndlessModeSelected) {
    onButtonPressed_ = std::move(onButtonPressed);
    onDifficultySelected_ = std::move(onDifficultySelected);
    onEndlessModeSelected_ = std::move(onEndlessModeSelected);
}

engine::Task<> UIEndlessModeWithMultiDiff::Show() {
    constexpr int kAll = 99;
    // The caller starts counting when this whole task is over, so no seconds are lost while the
    // button is placed and the panel filled.
    co_await UIEndlessMode::Show();
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    difficultySelectionUI->Setup(song, song->GetHarderDifficulties(kAll), true, onButtonPressed_, onDifficultySelected_,
                                 onEndlessModeSelected_);
    AnalyticsHelper::LogMultiDiffPopupImpression(*song, "endless.0");
}

void UIEndlessModeWithMultiDiff::UpdateTimerUI(float currentValue) {
    UIEndlessMode::UpdateTimerUI(currentValue);
    // PartLeft() keeps this between 0 and 1: 1.5 of 3 seconds fill half, and the short time below
    // zero stays at 0.
    fillImage->SetFillAmount(PartLeft(currentValue));
}

}  // namespace game

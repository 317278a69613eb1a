/*
 * Shows the seconds rounded up and never below zero: 2.1 reads 3, and -0.3 reads 0. The button is
 * placed after a short wait.
 */
#include "game/session/endless/UIEndlessMode.h"

#include "engine/ui/Label.h"

namespace game {

engine::Task<> UIEndlessMode::Show() {
    co_await engine::Seconds(0.1);
    co_await engine::NextFrame();
    PlaceOnPerfectLine();
}

void UIEndlessMode::UpdateTimerUI(float currentValue) {
    countdownText->SetNumber(std::max(0, static_cast<int>(std::ceil(currentValue))));
}

}  // namespace game

/*
 * Fades the item in after a short wait while its number counts up; for zero or less it stays
 * invisible.
 */
#include "game/gameplay/judging/pieces/NoteCollectionInfoItem.h"

#include "engine/time/Clock.h"
#include "engine/ui/UiTweens.h"

namespace game {

void NoteCollectionInfoItem::PlayShowEffect(int number) {
    _canvasGroup->alpha = 0;
    if (number > 0) Start(Show(number));
}

engine::Routine NoteCollectionInfoItem::Show(int number) {
    constexpr double kWait = 0.2, kFade = 0.5;
    constexpr float kCount = 0.8f;
    co_await engine::Seconds(kWait);
    // Not awaited, so the count starts together with the fade.
    engine::FadeTo(*_canvasGroup, 1, kFade);
    co_await ShowNumberEffect(number, kCount);
}

engine::Routine NoteCollectionInfoItem::ShowNumberEffect(int number, float duration) {
    for (float passed = 0; passed < duration; passed += engine::TheClock().delta) {
        // With 10 notes, 0.3 of 0.8 seconds give 3.75, shown as 4.
        _numberText->SetNumber(static_cast<int>(std::ceil(passed * static_cast<float>(number) / duration)));
        co_await engine::NextFrame();
    }
    // The loop can end short of the full number, so it is set here.
    _numberText->SetNumber(number);
}

}  // namespace game

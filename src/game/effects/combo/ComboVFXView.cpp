/*
 * Writes the streak number to a label and its shadow, and passes the effect on if there is one.
 */
#include "game/effects/combo/ComboVFXView.h"

#include "engine/base/text/Format.h"
#include "engine/draw/TextRenderer.h"
#include "game/effects/combo/streak/StreakTextEffect.h"

namespace game {

void ComboVFXView::SetNumber(int number) {
    // The field starts at -1, so a first 0 is still written.
    if (std::exchange(_currentNumber, number) == number) return;
    for (const auto& label : {_textNumber, _textNumberShadow}) {
        if (label) label->text = _prefix + engine::FormatNumber(number, "N0");
    }
}

void ComboVFXView::TriggerEffect(int streak) const {
    if (_effect) _effect->TriggerEffect(streak);
}

}  // namespace game

/*
 * Blends the look between closed at 0 and open at 1 as the search is selected or cancelled, and
 * passes each change of text on to listeners.
 */
#include "game/ui/widgets/SearchField.h"

#include "engine/motion/TweenValue.h"
#include "engine/ui/widgets/TextField.h"
#include "game/ui/states/VisualState.h"

namespace game {

void SearchField::Blend(float from, float to) {
    // Ends the running blend first, or two would write the same state.
    blend_.Kill();
    // Without a state only the look is skipped; focus and text still work.
    if (!state) return;
    blend_ = engine::TweenOf<float>(
        *state, [from] { return from; }, [shown = state](const float& value) { shown->SetState2(value); }, to, 0.1);
}

void SearchField::OnSelect() {
    Blend(0, 1);
    inputField->Focus();
}

void SearchField::OnCancel() {
    inputField->SetText("");
    Blend(1, 0);
}

void SearchField::OnClear() {
    inputField->SetText("");
    inputField->Focus();
}

void SearchField::OnValueChanged(const std::string& text) {
    if (buttonClear) buttonClear->SetActive(!text.empty());
    onValueChanged(text);
}

}  // namespace game

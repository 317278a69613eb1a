/*
 * Fills the parts of an item row, skipping those that are not set. Name and description go through
 * Write, which picks between marquee and label.
 */
#include "game/ui/widgets/SimpleItemUI.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ui/text/MoveTextBox.h"

namespace game {

// Returns the object that received the text, so that the caller can show or hide it, or null if
// nothing was written.
engine::Entity* SimpleItemUI::Write(engine::Ref<MoveTextBox> marquee, engine::Ref<engine::Label> label,
                                    const std::string& text) const {
    if (_isUseMoveTextBox && marquee) {
        marquee->SetText(text);
        return &marquee->Owner();
    }
    // With marquees chosen, a missing marquee does not fall back to the label.
    if (_isUseMoveTextBox || !label) return nullptr;
    label->text = text;
    return &label->Owner();
}

void SimpleItemUI::UpdateNumber(int number) const {
    // Only this overload changes visibility; a text set through the other one stays hidden if the
    // last number was 0.
    if (_numberText) _numberText->Owner().SetActive(number > 0);
    UpdateNumber("×" + std::to_string(number));
}

void SimpleItemUI::UpdateNumber(const std::string& number) const {
    if (_numberText) _numberText->text = number;
}

void SimpleItemUI::UpdateDescription(const std::string& description) const {
    engine::Entity* object = Write(_descriptionMoveText, _descriptionTxt, description);
    if (object) object->SetActive(!description.empty());
}

void SimpleItemUI::UpdateIcon(engine::Ref<engine::Sprite> icon) const {
    if (_icon && icon) _icon->sprite = icon;
}

void SimpleItemUI::UpdateWidth(float width) const { engine::RectBox::Need(Owner()).SetWidth(width); }
void SimpleItemUI::UpdateHeight(float height) const { engine::RectBox::Need(Owner()).SetHeight(height); }

}  // namespace game

/*
 * Holds two colours and a ratio, and repaints the label on the same object whenever a method
 * changes one of them. While the component is disabled, the label and the ratio stay as they are.
 */
#include "game/songlists/card/decor/TextColorLerp.h"

#include "engine/motion/TweenValue.h"
#include "engine/ui/Label.h"
#include "game/kit/logging/LogV2.h"

namespace game {

using namespace engine;

void TextColorLerp::OnCreated() {
    if (!Owner().Get<Label>()) LogV2::LogWarning("Text component not found!");
}

void TextColorLerp::Paint() const {
    Label* label = Owner().Get<Label>();
    if (label && Enabled()) label->color = Mix(colorFrom, colorTo, std::clamp(ratio, 0.0f, 1.0f));
}

void TextColorLerp::ApplyEased(float eased) {
    if (Enabled()) ratio = std::clamp(eased, 0.0f, 1.0f);
    Paint();
}

void TextColorLerp::SetColorFrom(Color color) {
    colorFrom = color;
    // Runs after the assignment, so the saved pair holds this first colour together with the
    // colorTo of that moment.
    if (!original_) original_ = {colorFrom, colorTo};
    Paint();
}

void TextColorLerp::SetColorTo(Color color) {
    colorTo = color;
    Paint();
}

void TextColorLerp::ResetColors() {
    if (original_) std::tie(colorFrom, colorTo) = *original_;
    Paint();
}

}  // namespace game

/*
 * Paints a button's image, label and gradient in the style that an id names. The image is blanked
 * first, so that nothing of an earlier style remains. Gradient styles are searched before flat
 * ones, so an id in both lists gets the gradient.
 */
#include "game/ui/images/Button_BGStyle.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ui/images/ResourceTable.h"
#include "game/ui/images/UIGradient.h"

namespace game {

Button_BGStyle* Button_BGStyle::Api() { return ResourceTable<Button_BGStyle>(); }

void Button_BGStyle::ApplyStyle(const BtnReference& reference, const std::string& id) const {
    const auto& [image, text, gradient] = reference;
    if (!image) return engine::LogWarning("reference should not be null");
    image->sprite = nullptr;
    image->material = nullptr;
    image->color = {};
    // Otherwise an earlier style's gradient would stay on over a flat one.
    if (gradient) gradient->SetEnabled(false);
    // Ending here, or with an unknown id below, leaves the image blank but the label in its former
    // colour.
    if (id.empty()) return engine::LogWarning("style id should not be null");

    if (const ConnerStyle* style = FindStyle(listConnerStyle, id)) {
        if (gradient) gradient->Paint(style->connerColor);
        if (text) text->color = style->textColor;
    } else if (const ColorStyle* flat = FindStyle(listColorStyle, id)) {
        image->color = flat->onlycolor;
        image->material = flat->material;
        image->sprite = flat->sprite;
        if (text) text->color = flat->textColor;
    } else {
        engine::LogWarning("id not found " + id);
    }
}

}  // namespace game

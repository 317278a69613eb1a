#pragma once
#include "engine/scene/Asset.h"

namespace engine {
class Image;
class Label;
class Material;
class Sprite;
}  // namespace engine

namespace game {

class UIGradient;

// The parts of a button that a style changes.
struct BtnReference {
    engine::Ref<engine::Image> img;
    engine::Ref<engine::Label> txt;
    engine::Ref<UIGradient> uIGradient;
    DESCRIBED(BtnReference, img, txt, uIGradient)
};

// Looks of buttons: a gradient, or a flat colour with perhaps a sprite and a material.
class Button_BGStyle : public engine::Asset {
public:
    struct ConnerStyle {
        std::string id;
        std::array<engine::Color, 4> connerColor;
        engine::Color textColor;
        DESCRIBED(ConnerStyle, id, connerColor, textColor)
    };
    struct ColorStyle {
        std::string id;
        engine::Color onlycolor;
        engine::Ref<engine::Material> material;
        engine::Ref<engine::Sprite> sprite;
        engine::Color textColor;
        DESCRIBED(ColorStyle, id, onlycolor, material, sprite, textColor)
    };
    std::vector<ConnerStyle> listConnerStyle;
    std::vector<ColorStyle> listColorStyle;

    static Button_BGStyle* Api();
    void ApplyStyle(const BtnReference& reference, const std::string& id) const;
    DESCRIBED(Button_BGStyle, listConnerStyle, listColorStyle)
};

}  // namespace game

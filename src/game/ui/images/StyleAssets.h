#pragma once
// Looks of cards and buttons by id, from the tables so/SongCard_BGStyle and so/Button_BGStyle.
#include "engine/scene/Asset.h"
#include "engine/ui/Graphic.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

// A gradient that tints its graphic from the four corners of its box.
class UIGradient final : public engine::GraphicEffect {
public:
    std::array<engine::Color, 4> corners;  // upper left, upper right, lower right, lower left
    void Change(std::vector<engine::Vertex>& vertices, const engine::Graphic& of) const override;
    DESCRIBED(UIGradient, corners)
};

// Backgrounds of cards: a gradient, a built-in sprite or one from a bundle.
class SongCard_BGStyle : public engine::Asset {
public:
    struct BGStyleInfo {
        std::string id;
        std::string url;                     // a bundle link; empty for a gradient
        engine::Ref<engine::Sprite> sprite;  // of the link, once it has arrived
        std::array<engine::Color, 4> connerColor;
        DESCRIBED(BGStyleInfo, id, url, sprite, connerColor)
    };
    std::vector<BGStyleInfo> listStyle;

    static SongCard_BGStyle* Api();
    // An id with "http" in it is the address of a picture. One that arrives later is shown if `isCurrent` still agrees.
    void ApplyStyle(engine::Ref<UIGradient> gradient, engine::Ref<engine::Image> image, const std::string& id,
                    std::function<bool()> isCurrent = nullptr);
    DESCRIBED(SongCard_BGStyle, listStyle)

private:
    static engine::Task<engine::Ref<engine::Sprite>> LoadSprite(engine::Ref<SongCard_BGStyle> self, std::string id);
};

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

// Gives a card the background of a style, and a small picture from the web for its corner.
class BGStyleLoader : public engine::Component {
public:
    engine::Ref<UIGradient> uiGradient;
    engine::Ref<engine::Image> img, imgCorner;

    void SetId(std::string id);
    void SetIdCorner(std::string url);
    void Refresh();
    engine::Task<> RefreshCornerImg();
    DESCRIBED(BGStyleLoader, _id, _cornerId, uiGradient, img, imgCorner, SetId, Refresh)

private:
    void OnFirstFrame() override;
    void OnDisabled() override;
    std::string _id, _cornerId;
};

// Gives a button the look of a style.
class BtnStyleLoader : public engine::Component {
public:
    BtnReference btnReference;

    void SetId(std::string id);
    void Refresh();
    void FindText(const engine::Entity& below);  // unless it has one
    DESCRIBED(BtnStyleLoader, _id, btnReference, SetId, Refresh)

private:
    void OnFirstFrame() override { Refresh(); }
    std::string _id;
};

}  // namespace game

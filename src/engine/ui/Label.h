#pragma once
#include "engine/draw/text/TextLayout.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/layout/LayoutSize.h"

namespace engine {

// A text in its box. The style's name gives font, size and weight; what is set here goes before that.
//
//     "Label": { "text": "<b>7</b> songs", "style": "title", "align": "Center", "color": "soft" }
class Label final : public Graphic, public ILayoutSize {
public:
    Label() { takesTouches = false; }  // fingers meet what lies behind, unless it is itself a control

    std::string text;
    std::string style = "body";
    TextAlign align = TextAlign::Left;
    TextLevel level = TextLevel::Middle;
    float size = 0;  // 0: the style's, and so on
    int weight = 0;
    std::string font;
    bool wraps = true;
    bool shortens = false;  // what does not fit ends in three dots
    bool fits = false;      // before that, letters become smaller, down to `smallest`
    float smallest = 32;    // then they are shortened
    float lineSpacing = 0, letterSpacing = 0;
    bool markup = true;
    TextHalo glow, outline;

    void SetText(std::string t) { text = std::move(t); }
    void SetNumber(int number);                     // 1,368, as the player's language parts it
    TextStyle Look() const;                         // its style, with what is set here
    Vec2 TextSize() const;                          // of what is shown now
    Vec2 Measure(float width = 0) const;            // of all of it, in lines no longer than that; 0 has no end
    float WidthOf(const std::string& other) const;  // what it would take here, in one line
    const TextLayout& Letters() const;              // as laid out now

    bool TakesTouches() const override { return takesTouches || Box().parts.control; }
    void Prepare() const override;  // new letters may move all others to a larger sheet
    void Fill(std::vector<Vertex>& corners) const override;
    const Texture* Picture() const override { return &layout_.Sheet(); }
    LayoutWish Wish(int axis) const override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(Label, text, style, align, level, size, weight, font, wraps, shortens, fits, smallest, lineSpacing,
              letterSpacing, markup, glow, outline, SetText, SetNumber)

private:
    float Sharpness() const;
    bool MayWait() const;
    mutable TextLayout layout_;
    mutable float sharpness_ = 0;
    mutable int waits_ = 0;  // frames for which the drawing of a new text was put off
    struct Measured {
        std::string text;
        TextStyle look;
        float width = -1;
        Vec2 size{0};
        std::uint32_t fontsLife = 0;
    };
    mutable std::array<Measured, 2> measured_;  // in one endless line, and in lines of a given width
};

}  // namespace engine

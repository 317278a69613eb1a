#include "engine/ui/Label.h"

#include "engine/base/text/Format.h"
#include "engine/draw/text/Fonts.h"
#include "engine/scene/reading/Needs.h"
#include "engine/time/LongFrames.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Style.h"

namespace engine {

void Label::OnEnabled() {
    Graphic::OnEnabled();
    Box().parts.sizes.push_back(this);
}
void Label::OnDisabled() {
    if (RectBox* box = RectBox::Of(Owner())) std::erase(box->parts.sizes, this);
    Graphic::OnDisabled();
}

void Label::SetNumber(int number) { text = FormatNumber(number, "N0"); }

TextStyle Label::Look() const {
    TextStyle look = TheStyle().Text(style);
    look.color = color.WithAlpha(1);  // a text that only fades is not set anew
    look.align = align;
    look.level = level;
    if (size > 0) look.size = size;
    if (weight > 0) look.weight = weight;
    if (!font.empty()) look.font = font;
    if (lineSpacing > 0) look.lineSpacing = lineSpacing;
    if (letterSpacing != 0) look.letterSpacing = letterSpacing;
    look.wraps = wraps;
    look.shortens = shortens || fits;
    look.fits = fits;
    look.smallest = std::min(smallest, look.size);
    look.largest = look.size;
    look.markup = markup;
    if (glow.color.a > 0) look.glow = glow;
    if (outline.color.a > 0) look.outline = outline;
    return look;
}

// Letters are drawn for the size they rest in. They are drawn anew only when they have grown beyond it.
float Label::Sharpness() const {
    const float rest = Canvas::PixelsOf(Owner());
    const Vec3 scale = glm::abs(Owner().WorldScale());
    const Canvas* canvas = Canvas::Of(Owner());
    const float unit = canvas ? canvas->Owner().WorldScale().x : 1;
    const float grown = unit > 0 ? std::clamp(std::max(scale.x, scale.y) / unit, 1.0f, 4.0f) : 1;
    const float sharpness = rest * std::exp2(std::ceil(std::log2(grown) - 0.35f));  // a punch keeps its glyphs
    const bool isOther = sharpness > sharpness_ || sharpness < sharpness_ / 4;
    return isOther ? std::max(sharpness, 0.001f) : sharpness_;  // a canvas may grow from nothing
}

const TextLayout& Label::Letters() const {
    sharpness_ = Sharpness();
    layout_.Set(text, Look(), glm::max(Box().Size(), Vec2(1)), sharpness_);
    return layout_;
}

// In a frame that has done enough a new text can be drawn a moment later, and what was there stays until then.
bool Label::MayWait() const {
    constexpr double kEnough = 5;  // milliseconds
    constexpr int kMostFrames = 3;
    if (!LoadsOverFrames() || waits_ == kMostFrames || TheLongFrames().Busy() < kEnough) return false;
    return !layout_.Shows(text, Look(), glm::max(Box().Size(), Vec2(1)), Sharpness());
}
void Label::Prepare() const {
    if (MayWait()) {
        ++waits_;
    } else {
        waits_ = 0;
        Letters();
    }
}
Vec2 Label::TextSize() const { return Letters().Size(); }

Vec2 Label::Measure(float width) const {
    Measured& known = measured_[width > 0 ? 1 : 0];
    TextStyle look = Look();
    look.fits = false;
    if (known.width != width || known.text != text || known.look != look || known.fontsLife != TheFonts().Life()) {
        known = {text, look, width, TextLayout::Measure(text, look, width), TheFonts().Life()};
    }
    return known.size;
}
float Label::WidthOf(const std::string& other) const {
    return other.empty() ? 0 : TextLayout::Measure(other, Look(), 0).x;
}
LayoutWish Label::Wish(int axis) const {
    if (text.empty()) return {0, 0};
    if (axis == 0) return {0, std::ceil(Measure().x)};
    return {0, std::ceil(Measure(wraps ? std::max(1.0f, Box().Size().x) : 0).y)};
}

void Label::Fill(std::vector<Vertex>& corners) const {
    const auto letters = (waits_ > 0 ? layout_ : Letters()).Corners();
    const Rect area = Box().Area();
    const Vec3 origin(area.x, area.y, 0);
    const std::uint32_t alpha = Tint(color).a;
    corners.reserve(corners.size() + letters.size());
    for (Vertex v : letters) {
        v.at += origin;
        v.color.a = static_cast<std::uint8_t>((v.color.a * alpha + 127) / 255);
        corners.push_back(v);
    }
}

}  // namespace engine

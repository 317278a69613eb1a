#include "engine/draw/text/TextLayout.h"

#include <pango/pangocairo.h>

#include "engine/draw/Texture.h"
#include "engine/draw/text/Fonts.h"
#include "engine/draw/text/Glyphs.h"
#include "engine/draw/text/TextSetting.h"
#include "engine/time/LongFrames.h"

namespace engine {
namespace {

// Which part of the spare room lies before the text.
float Before(TextAlign align) { return align == TextAlign::Left ? 0 : align == TextAlign::Center ? 0.5f : 1; }
float Above(TextLevel level) { return level == TextLevel::Top ? 0 : level == TextLevel::Middle ? 0.5f : 1; }

}  // namespace

// Puts letters where the setting has them. All in pixels, whole ones where letters begin, so that they are sharp.
class TextLayout::Placing {
public:
    Placing(TextLayout& to, const TextSetting& setting) : to_(to), setting_(setting) {
        const Vec2 taken = to.size_ * to.density_, room = to.room_ * to.density_;
        const bool fillsRoom = pango_layout_get_width(&setting.Layout()) >= 0;  // lines were aligned in all of it
        left_ = fillsRoom || room.x <= 0 ? Pixel(setting.Indent()) : (room.x - taken.x) * Before(to.style_.align);
        top_ = room.y <= 0 ? taken.y : room.y - (room.y - taken.y) * Above(to.style_.level);
    }
    void Place(const TextHalo* halo) {
        halo_ = halo;
        PangoLayoutIter* at = pango_layout_get_iter(&setting_.Layout());
        do {
            const PangoLayoutRun* run = pango_layout_iter_get_run_readonly(at);  // none at the end of a line
            if (!run) continue;
            PangoRectangle box;
            pango_layout_iter_get_run_extents(at, nullptr, &box);
            const Vec2 pen(left_ + Pixel(box.x), top_ - Pixel(pango_layout_iter_get_baseline(at)));
            PlaceRun(*run, pen, Pixel(box.y + box.height - pango_layout_iter_get_baseline(at)), Pixel(box.height));
        } while (pango_layout_iter_next_run(at));
        pango_layout_iter_free(at);
    }

private:
    float Pixel(int units) const { return static_cast<float>(units) * setting_.Shrink() / PANGO_SCALE; }
    void PlaceRun(const PangoLayoutRun& run, Vec2 pen, float depth, float height) {
        for (int i = 0; i < run.glyphs->num_glyphs; ++i) {
            const PangoGlyphInfo& info = run.glyphs->glyphs[i];
            const auto byte = static_cast<std::uint32_t>(run.item->offset + run.glyphs->log_clusters[i]);
            const TextPiece& piece = setting_.PieceAt(byte);
            const Vec2 at = pen + Vec2(Pixel(info.geometry.x_offset), -Pixel(info.geometry.y_offset));
            pen.x += Pixel(info.geometry.width);
            if (!piece.sprite.empty()) {
                const Sprite* picture = halo_ ? nullptr : TextSetting::PictureNamed(piece.sprite);
                if (!picture) continue;
                const int pixels = static_cast<int>(std::lround(height * detail_));
                Add(TheGlyphs().Picture(*picture, pixels), at - Vec2(0, depth), piece, byte);
            } else if (info.glyph != PANGO_GLYPH_EMPTY && !(info.glyph & PANGO_GLYPH_UNKNOWN_FLAG)) {
                const float fine = to_.density_ * detail_, spread = halo_ ? halo_->width * fine : 0,
                            blur = halo_ ? halo_->blur * fine : 0;
                const float scale = setting_.Shrink() * detail_;
                Add(TheGlyphs().Letter(run.item->analysis.font, info.glyph, scale, spread, blur), at, piece, byte);
            }
        }
    }
    void Add(Glyphs::Held glyph, Vec2 pen, const TextPiece& piece, std::uint32_t byte) {
        if (!glyph) return;
        const Tint tint(ColorOf(piece, glyph->colored));
        if (halo_) pen += halo_->offset * to_.density_;
        constexpr float kItalic = 0.2f;  // how far letters lean for their height: the game's fonts have no italic ones
        const Vec2 size = Vec2(glyph->width, glyph->height) / detail_, line = glm::round(pen);
        const Vec2 middle = line + glyph->offset / detail_ + size * 0.5f;
        const float lean = piece.italic ? kItalic : 0;
        const float angle = glm::radians(piece.rotation), c = std::cos(angle), s = std::sin(angle);
        for (const Vec2 side : {Vec2(-0.5f, -0.5f), Vec2(0.5f, -0.5f), Vec2(0.5f, 0.5f), Vec2(-0.5f, 0.5f)}) {
            const Vec2 from = side * size + Vec2(lean * (middle.y + side.y * size.y - line.y), 0),
                       at = middle + Vec2(from.x * c - from.y * s, from.x * s + from.y * c);
            to_.corners_.push_back({Vec3(at / to_.density_, 0), {}, tint});
        }
        to_.bytes_.push_back(byte);
        to_.shown_.push_back(std::move(glyph));
    }
    Color ColorOf(const TextPiece& piece, bool hasOwn) const {
        const Color& all = to_.style_.color;
        const Color color = piece.color ? piece.color->WithAlpha(piece.color->a * all.a) : all;
        if (halo_) return halo_->color.WithAlpha(halo_->color.a * color.a);
        return hasOwn ? Color{1, 1, 1, color.a} : color;
    }
    TextLayout& to_;
    const TextSetting& setting_;
    const float detail_ = Glyphs::Detail();
    const TextHalo* halo_ = nullptr;  // that is placed now; none: the letters themselves
    float left_, top_;
};

const Texture& TextLayout::Sheet() const { return TheGlyphs().Sheet(); }

Vec2 TextLayout::Measure(const std::string& text, const TextStyle& style, float width) {
    const Timed timed("measuring texts");
    TextSetting setting(text, style, 1);
    setting.SetSize(style.size);
    setting.SetRoom({style.wraps ? width : 0, 0});
    return glm::ceil(setting.Measure() - 0.001f);
}

static std::uint32_t LifeOfLetters() { return TheFonts().Life() * 2 + (Glyphs::Detail() < 1 ? 1 : 0); }

bool TextLayout::Shows(const std::string& text, const TextStyle& style, Vec2 room, float density) const {
    return lettersLife_ == LifeOfLetters() && density_ == density && room_ == room && text_ == text && style_ == style;
}
void TextLayout::Set(const std::string& text, const TextStyle& style, Vec2 room, float density) {
    if (Shows(text, style, room, density)) return;
    lettersLife_ = LifeOfLetters();
    text_ = text;
    style_ = style;
    room_ = room;
    density_ = density;
    Build();
}

void TextLayout::Build() {
    const Timed timed("setting texts");
    const auto old = std::move(shown_);  // let go last, so that letters that stay are not drawn again
    shown_.clear();
    corners_.clear();
    bytes_.clear();
    sheetLife_ = 0;

    TextSetting setting(text_, style_, density_);
    letterSize_ = style_.fits ? setting.FindSize(room_) : style_.size;
    setting.SetSize(letterSize_);
    setting.SetRoom(room_);
    setting.Balance();
    size_ = setting.Measure();
    lines_ = pango_layout_get_line_count(&setting.Layout());
    isShortened_ = pango_layout_is_ellipsized(&setting.Layout()) != 0;

    Placing placing(*this, setting);
    for (const TextHalo* halo : {&style_.glow, &style_.outline}) {
        if (halo->color.a > 0) placing.Place(halo);
    }
    firstLetter_ = corners_.size();
    placing.Place(nullptr);
}

void TextLayout::FindOnSheet() const {
    const float side = static_cast<float>(TheGlyphs().Sheet().Width());
    Vertex* corner = corners_.data();
    for (const auto& glyph : shown_) {
        const Vec2 low = Vec2(glyph->x, side - static_cast<float>(glyph->y + glyph->height)) / side;
        const Vec2 high = low + Vec2(glyph->width, glyph->height) / side;
        for (const Vec2 uv : {low, Vec2(high.x, low.y), high, Vec2(low.x, high.y)}) (corner++)->uv = uv;
    }
}
std::span<const Vertex> TextLayout::Corners() const {
    if (std::exchange(sheetLife_, TheGlyphs().SheetLife()) != TheGlyphs().SheetLife()) FindOnSheet();
    return corners_;
}

}  // namespace engine

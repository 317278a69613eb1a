#include "engine/draw/text/TextLayout.h"

#include <pango/pangocairo.h>

#include "engine/base/PerRun.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/text/Glyphs.h"
#include "engine/draw/text/Markup.h"
#include "engine/scene/Assets.h"

namespace engine {
namespace {

constexpr float kSpriteHeight = 1.1f;  // of small pictures between letters, for the size of those

int Units(float pixels) { return static_cast<int>(std::lround(pixels * PANGO_SCALE)); }
float Pixel(int units) { return static_cast<float>(units) / PANGO_SCALE; }

const Sprite* TextSprite(const std::string& name) {
    static PerRun<std::map<std::string, Ref<Sprite>>> known;
    if (const auto found = known->find(name); found != known->end()) return found->second.Get();
    const std::string mark = "pictures/marks/" + name, icon = "pictures/icons/" + name;
    const bool isIcon = TheAssets().File(mark, ".png").empty() && !TheAssets().File(icon, ".png").empty();
    return known->emplace(name, TheAssets().Load<Sprite>(isIcon ? icon : mark)).first->second.Get();
}

class Attributes {
public:
    void Add(PangoAttribute* attribute, std::size_t begin, std::size_t end) {
        attribute->start_index = static_cast<guint>(begin);
        attribute->end_index = static_cast<guint>(end);
        pango_attr_list_insert(list_, attribute);
    }
    void HandOver(PangoLayout& layout) { pango_layout_set_attributes(&layout, list_); }
    Attributes() = default;
    Attributes(const Attributes&) = delete;
    Attributes& operator=(const Attributes&) = delete;
    ~Attributes() { pango_attr_list_unref(list_); }

private:
    PangoAttrList* list_ = pango_attr_list_new();
};

// Hands text and style to Pango, so that it can be measured or drawn. `scale` is in pixels for a unit of the style.
class Setting {
public:
    Setting(const std::string& text, const TextStyle& style, float scale)
        : marked(style.markup ? ReadMarkup(text) : Plain(text)),
          layout(TheGlyphs().Layout()),
          style_(style),
          scale_(scale) {
        if (!g_utf8_validate(marked.plain.data(), static_cast<gssize>(marked.plain.size()), nullptr)) {
            gchar* valid = g_utf8_make_valid(marked.plain.data(), static_cast<gssize>(marked.plain.size()));
            marked = Plain(valid);
            g_free(valid);
        }
        pango_layout_set_text(&layout, marked.plain.data(), static_cast<int>(marked.plain.size()));
        pango_layout_set_wrap(&layout, PANGO_WRAP_WORD_CHAR);
        pango_layout_set_line_spacing(&layout, style.lineSpacing == 1 ? 0 : style.lineSpacing);
        static constexpr PangoAlignment aligns[] = {PANGO_ALIGN_LEFT, PANGO_ALIGN_CENTER, PANGO_ALIGN_RIGHT};
        pango_layout_set_alignment(&layout, aligns[static_cast<int>(style.align)]);
        pango_layout_set_ellipsize(&layout, PANGO_ELLIPSIZE_NONE);
    }

    void SetSize(float letterSize) {
        PangoFontDescription* font = pango_font_description_new();
        pango_font_description_set_family(font, style_.font.c_str());
        pango_font_description_set_weight(font, static_cast<PangoWeight>(style_.weight));
        pango_font_description_set_absolute_size(font, std::max(1, Units(letterSize * scale_)));
        pango_layout_set_font_description(&layout, font);
        pango_font_description_free(font);

        Attributes attributes;
        const std::size_t length = marked.plain.size();
        if (style_.letterSpacing != 0) {
            attributes.Add(pango_attr_letter_spacing_new(Units(style_.letterSpacing * scale_)), 0, length);
        }
        if (!style_.features.empty()) {
            attributes.Add(pango_attr_font_features_new(style_.features.c_str()), 0, length);
        }
        const float change = style_.size > 0 ? letterSize / style_.size : 1;  // sizes within the text follow
        for (const TextPiece& piece : marked.pieces) {
            const float size = piece.size ? *piece.size * change : letterSize;
            if (piece.bold) {
                const int weight = std::max<int>(PANGO_WEIGHT_BOLD, std::min(style_.weight + 200, 900));
                attributes.Add(pango_attr_weight_new(static_cast<PangoWeight>(weight)), piece.begin, piece.end);
            }
            if (piece.size) {
                attributes.Add(pango_attr_size_new_absolute(std::max(1, Units(size * scale_))), piece.begin, piece.end);
            }
            if (!piece.sprite.empty()) AddSprite(attributes, piece, size);
        }
        attributes.HandOver(layout);
    }

    // What does not fit into the room is wrapped and perhaps shortened.
    void SetRoom(Vec2 room) {
        const bool bounded = room.x > 0 && (style_.wraps || style_.shortens);
        pango_layout_set_width(&layout, bounded ? Units(room.x * scale_) + 1 : -1);
        if (!bounded || !style_.shortens || (style_.wraps && room.y <= 0)) return;
        pango_layout_set_ellipsize(&layout, PANGO_ELLIPSIZE_END);
        pango_layout_set_height(&layout, style_.wraps ? Units(room.y * scale_) : -1);
    }
    Vec2 Measured() const {
        PangoRectangle logical;
        pango_layout_get_extents(&layout, nullptr, &logical);
        return Vec2(Pixel(logical.width), Pixel(logical.height)) / scale_;
    }

    // The largest size with which all fits.
    float FindSize(Vec2 room) {
        float low = std::max(1.0f, std::min(style_.smallest, style_.largest));
        float high = std::max(low, style_.largest);
        const auto fits = [&](float size) {
            SetSize(size);
            pango_layout_set_width(&layout, style_.wraps && room.x > 0 ? Units(room.x * scale_) + 1 : -1);
            const Vec2 taken = Measured();
            const bool wordsBreak = style_.wraps && room.x > 0 && LongestWord() > room.x + 0.01f;
            return !wordsBreak && (room.x <= 0 || taken.x <= room.x + 0.01f) &&
                   (room.y <= 0 || taken.y <= room.y + 0.01f);
        };
        if (fits(high)) return high;
        const float step = 1 / scale_;  // a pixel
        while (high - low > step) {
            const float middle = (low + high) / 2;
            (fits(middle) ? low : high) = middle;
        }
        return std::max(std::floor(low / step) * step, std::min(style_.smallest, low));
    }

    const TextPiece& PieceAt(std::size_t byte) const {
        static const TextPiece none;
        const auto after = std::upper_bound(marked.pieces.begin(), marked.pieces.end(), byte,
                                            [](std::size_t b, const TextPiece& p) { return b < p.begin; });
        return after == marked.pieces.begin() ? none : *std::prev(after);
    }

    MarkedText marked;
    PangoLayout& layout;

private:
    static MarkedText Plain(std::string text) {
        TextPiece all;
        all.end = text.size();
        return {std::move(text), {all}};
    }
    void AddSprite(Attributes& attributes, const TextPiece& piece, float size) const {
        const Sprite* sprite = TextSprite(piece.sprite);
        if (!sprite || sprite->PixelRect().height <= 0) return;
        const float height = size * scale_ * kSpriteHeight;
        const float width = height * sprite->PixelRect().width / sprite->PixelRect().height;
        const PangoRectangle box{0, Units(-height * 0.84f), Units(width), Units(height)};
        attributes.Add(pango_attr_shape_new(&box, &box), piece.begin, piece.end);
    }
    // A word that is longer than the room would be broken: a smaller size is better.
    float LongestWord() const {
        int count = 0;
        const PangoLogAttr* breaks = pango_layout_get_log_attrs_readonly(&layout, &count);
        if (pango_layout_get_line_count(&layout) <= 1) return 0;
        const char* text = pango_layout_get_text(&layout);
        for (PangoLayoutIter* line = pango_layout_get_iter(&layout);;) {
            const int start = pango_layout_iter_get_line_readonly(line)->start_index;
            const auto at = g_utf8_pointer_to_offset(text, text + start);
            const bool broken = at > 0 && at < count && !breaks[at].is_line_break;
            const bool more = !broken && pango_layout_iter_next_line(line);
            if (!more) {
                pango_layout_iter_free(line);
                return broken ? std::numeric_limits<float>::max() : 0;
            }
        }
    }
    const TextStyle& style_;
    float scale_;
};

}  // namespace

const Texture& TextLayout::Sheet() const { return TheGlyphs().Sheet(); }

Vec2 TextLayout::Measure(const std::string& text, const TextStyle& style, float width) {
    Setting setting(text, style, 1);
    setting.SetSize(style.size);
    pango_layout_set_width(&setting.layout, style.wraps && width > 0 ? Units(width) + 1 : -1);
    return glm::ceil(setting.Measured() - 0.001f);
}

void TextLayout::Set(const std::string& text, const TextStyle& style, Vec2 room, float density) {
    if (density_ == density && room_ == room && text_ == text && style_ == style) return;
    text_ = text;
    style_ = style;
    room_ = room;
    density_ = density;
    Build();
}

void TextLayout::Build() {
    const auto old = std::move(shown_);  // let go last, so that letters that stay are not drawn again
    shown_.clear();
    corners_.clear();
    bytes_.clear();
    Setting setting(text_, style_, density_);
    letterSize_ = style_.fits ? setting.FindSize(room_) : style_.size;
    setting.SetSize(letterSize_);
    setting.SetRoom(room_);
    size_ = setting.Measured();
    lines_ = pango_layout_get_line_count(&setting.layout);

    // All in pixels from here on, whole ones where letters begin, so that they are sharp.
    const Vec2 room = Vec2(room_.x > 0 ? room_.x : size_.x, room_.y > 0 ? room_.y : size_.y) * density_;
    const float spare = room.y - size_.y * density_;
    const float top = room.y - spare * (style_.level == TextLevel::Top      ? 0
                                        : style_.level == TextLevel::Middle ? 0.5f
                                                                            : 1);
    const float laidOut = pango_layout_get_width(&setting.layout) < 0 ? size_.x * density_ : room.x;
    const float left = (room.x - laidOut) * (style_.align == TextAlign::Left     ? 0
                                             : style_.align == TextAlign::Center ? 0.5f
                                                                                 : 1);

    Glyphs& glyphs = TheGlyphs();
    const auto add = [&](std::shared_ptr<const Glyph> glyph, Vec2 pen, Color color, float rotation,
                         std::uint32_t byte) {
        if (!glyph) return;
        if (glyph->colored) color = {1, 1, 1, color.a};
        const Vec2 low = pen + glyph->offset, size(glyph->width, glyph->height), middle = low + size * 0.5f;
        const float angle = glm::radians(rotation), c = std::cos(angle), s = std::sin(angle);
        bytes_.push_back(byte);
        for (const Vec2 side : {Vec2(-0.5f, -0.5f), Vec2(0.5f, -0.5f), Vec2(0.5f, 0.5f), Vec2(-0.5f, 0.5f)}) {
            const Vec2 from = side * size, at = middle + Vec2(from.x * c - from.y * s, from.x * s + from.y * c);
            corners_.push_back({Vec3(at / density_, 0), {}, Tint(color)});
        }
        shown_.push_back(std::move(glyph));
    };
    const auto walk = [&](const TextHalo* halo) {
        PangoLayoutIter* at = pango_layout_get_iter(&setting.layout);
        do {
            const PangoLayoutRun* run = pango_layout_iter_get_run_readonly(at);
            if (!run) continue;
            PangoRectangle box;
            pango_layout_iter_get_run_extents(at, nullptr, &box);
            float x = left + Pixel(box.x);
            const float baseline = top - Pixel(pango_layout_iter_get_baseline(at));
            const PangoGlyphString& letters = *run->glyphs;
            for (int i = 0; i < letters.num_glyphs; ++i) {
                const PangoGlyphInfo& info = letters.glyphs[i];
                const auto byte = static_cast<std::uint32_t>(run->item->offset + letters.log_clusters[i]);
                const TextPiece& piece = setting.PieceAt(byte);
                Vec2 pen(x + Pixel(info.geometry.x_offset), baseline - Pixel(info.geometry.y_offset));
                x += Pixel(info.geometry.width);
                Color color = piece.color ? piece.color->WithAlpha(piece.color->a * style_.color.a) : style_.color;
                if (halo) {
                    color = halo->color.WithAlpha(halo->color.a * color.a);
                    pen += halo->offset * density_;
                }
                pen = glm::round(pen);
                if (!piece.sprite.empty()) {
                    const Sprite* sprite = halo ? nullptr : TextSprite(piece.sprite);
                    if (!sprite) continue;
                    const float height = box.height > 0 ? Pixel(box.height) : letterSize_ * density_;
                    pen.y -= std::round(height * 0.16f);
                    add(glyphs.Picture(*sprite, static_cast<int>(std::lround(height))), pen, color, piece.rotation,
                        byte);
                } else if (info.glyph != PANGO_GLYPH_EMPTY && !(info.glyph & PANGO_GLYPH_UNKNOWN_FLAG)) {
                    add(glyphs.Letter(run->item->analysis.font, info.glyph, halo ? halo->width * density_ : 0,
                                      halo ? halo->blur * density_ : 0),
                        pen, color, piece.rotation, byte);
                }
            }
        } while (pango_layout_iter_next_run(at));
        pango_layout_iter_free(at);
    };
    for (const TextHalo* halo : {&style_.glow, &style_.outline}) {
        if (halo->color.a > 0) walk(halo);
    }
    firstLetter_ = corners_.size();
    walk(nullptr);
    sheetLife_ = 0;
}

void TextLayout::Refresh() const {
    const float side = static_cast<float>(TheGlyphs().Sheet().Width());
    Vertex* corner = corners_.data();
    for (const auto& glyph : shown_) {
        const Glyph& g = *glyph;
        const Vec2 low = Vec2(g.x, side - static_cast<float>(g.y + g.height)) / side;
        const Vec2 high = Vec2(g.x + g.width, side - static_cast<float>(g.y)) / side;
        corner[0].uv = low;
        corner[1].uv = {high.x, low.y};
        corner[2].uv = high;
        corner[3].uv = {low.x, high.y};
        corner += 4;
    }
}
std::span<const Vertex> TextLayout::Corners() const {
    if (sheetLife_ != TheGlyphs().SheetLife()) {
        sheetLife_ = TheGlyphs().SheetLife();
        Refresh();
    }
    return corners_;
}

}  // namespace engine

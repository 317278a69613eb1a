/*
 * Sets one text in Pango's shared layout and answers how much room it takes. The constructor reads
 * the markup and hands over the plain text, SetSize adds font and attributes, and SetRoom limits
 * width and height. SetSize has to come before SetRoom and Measure, since both convert lengths
 * with the scale that it stores, and Balance starts from the width that SetRoom left. FindSize
 * tries sizes on the same layout and leaves the last one tried in it, so its answer still has to
 * be given to SetSize.
 */
#include "engine/draw/text/TextSetting.h"

#include <pango/pangocairo.h>
#include <pango/pangofc-fontmap.h>

#include "engine/base/PerRun.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/text/Fonts.h"
#include "engine/draw/text/Glyphs.h"
#include "engine/draw/text/Layouts.h"
#include "engine/scene/Assets.h"

namespace engine {
namespace {

constexpr float kPictureHeight = 1.1f;  // of small pictures between letters, for the size of those
constexpr float kPictureRise = 0.84f;   // the part of it that stands above the line

// Pango counts in whole numbers, PANGO_SCALE (1024) for a pixel: 1.5 becomes 1536.
int Units(float pixels) { return static_cast<int>(std::lround(pixels * PANGO_SCALE)); }

// Owns one reference to the list. The layout takes its own in HandOver, so the destructor gives
// back just this one; a copy would give it back twice.
class Attributes {
public:
    Attributes() = default;
    Attributes(const Attributes&) = delete;
    Attributes& operator=(const Attributes&) = delete;
    ~Attributes() { pango_attr_list_unref(list_); }
    // The range is in bytes of the plain text, without `end` itself. The list takes over the
    // attribute, so nobody else frees it.
    void Add(PangoAttribute* attribute, std::size_t begin, std::size_t end) {
        attribute->start_index = static_cast<guint>(begin);
        attribute->end_index = static_cast<guint>(end);
        pango_attr_list_insert(list_, attribute);
    }
    void HandOver(PangoLayout& layout) { pango_layout_set_attributes(&layout, list_); }

private:
    PangoAttrList* list_ = pango_attr_list_new();
};

MarkedText Plain(std::string text) {
    TextPiece all;
    all.end = text.size();
    return {std::move(text), {all}};
}
// Pango and the loops over letters need valid UTF-8. Bad bytes become U+FFFD, after which the
// second call passes the check and goes no deeper. Each such sign takes three bytes, so offsets
// count in the mended text, not in what the caller gave.
MarkedText Read(const std::string& text, bool markup) {
    if (g_utf8_validate(text.data(), static_cast<gssize>(text.size()), nullptr)) {
        return markup ? ReadMarkup(text) : Plain(text);
    }
    const std::unique_ptr<gchar, void (*)(void*)> valid(
        g_utf8_make_valid(text.data(), static_cast<gssize>(text.size())), &g_free);
    return Read(valid.get(), markup);
}

// Pango keeps this box free in the line instead of letters. Its y runs down from the baseline: a
// height of 100 reaches from 84 above it to 16 below. The sprite's height must not be 0, as the
// width is divided by it.
PangoAttribute* PictureBox(const Sprite& sprite, float height) {
    const float width = height * sprite.PixelRect().width / sprite.PixelRect().height;
    const PangoRectangle box{0, Units(-height * kPictureRise), Units(width), Units(height)};
    return pango_attr_shape_new(&box, &box);
}

// Whether the game's fonts have all of it. To open one together with those it falls back to takes a millisecond or
// more.
bool IsLatin(const std::string& text) {
    for (const char* at = text.c_str(); *at != 0; at = g_utf8_next_char(at)) {
        const gunichar sign = g_utf8_get_char(at);
        // Dashes, curly quotes and the like: U+2013 passes here, while a Cyrillic U+0416 makes the
        // answer false.
        const bool isPunctuation = sign >= 0x2000 && sign < 0x2070;
        if (sign >= 0x0250 && !isPunctuation) return false;
    }
    return true;
}

// Pango lists the fonts once, and has to be told of those that were added since.
void NoticeNewFonts(PangoLayout& layout) {
    static PerRun<std::uint32_t> known;
    // Stores the new count and compares the old one in a single step, so the font map is told once
    // for each change.
    if (std::exchange(*known, TheFonts().Added()) == TheFonts().Added()) return;
    pango_fc_font_map_config_changed(PANGO_FC_FONT_MAP(pango_context_get_font_map(pango_layout_get_context(&layout))));
}

}  // namespace

// An answer is kept under its name, so the files are looked for once. The map's Ref holds the
// sprite to which the pointer leads.
const Sprite* TextSetting::PictureNamed(const std::string& name) {
    static PerRun<std::map<std::string, Ref<Sprite>>> known;
    if (const auto found = known->find(name); found != known->end()) return found->second.Get();
    const std::string mark = "pictures/marks/" + name, icon = "pictures/icons/" + name;
    // A mark wins over an icon of the same name. When neither file exists, the mark's path is the
    // one that is loaded.
    const bool isIcon = TheAssets().File(mark, ".png").empty() && !TheAssets().File(icon, ".png").empty();
    return known->emplace(name, TheAssets().Load<Sprite>(isIcon ? icon : mark)).first->second.Get();
}

// Keeps a reference to `style`, which therefore has to outlive this object.
TextSetting::TextSetting(const std::string& text, const TextStyle& style, float density)
    : marked_(Read(text, style.markup)), layout_(TheGlyphs().Layout()), style_(style), density_(density) {
    // Indexed by TextAlign, so the order must be that of the enum.
    static constexpr PangoAlignment aligns[] = {PANGO_ALIGN_LEFT, PANGO_ALIGN_CENTER, PANGO_ALIGN_RIGHT};
    NoticeNewFonts(layout_);
    constexpr std::size_t kMostForPhrases = 10'000;  // Pango looks for each of them from the text's start
    if (style.wraps && marked_.plain.size() <= kMostForPhrases) {
        phrases_ = JapanesePhrases(marked_.plain);
        if (phrases_.empty()) phrases_ = NumberPhrases(marked_.plain);
    }
    pango_layout_set_text(&layout_, marked_.plain.data(), static_cast<int>(marked_.plain.size()));
    pango_layout_set_alignment(&layout_, aligns[static_cast<int>(style.align)]);
    // A factor of 0 leaves the distance of lines to the font; others multiply the height from
    // baseline to baseline.
    pango_layout_set_line_spacing(&layout_, style.lineSpacing == 1 ? 0 : style.lineSpacing);
    pango_layout_set_wrap(&layout_, PANGO_WRAP_WORD_CHAR);
    // The layout still has what the text before it was given, and SetRoom sets these two only when
    // it shortens.
    pango_layout_set_ellipsize(&layout_, PANGO_ELLIPSIZE_NONE);
    pango_layout_set_height(&layout_, -1);
}

void TextSetting::SetSize(float letterSize) {
    letterSize = std::max(letterSize, 1 / density_);  // a pixel: a whole line must still have room in Pango's numbers
    // With letters half as large as kSetSize the scale is 2: a room of 300 is 600 in the layout,
    // and Measure halves what it finds.
    scale_ = kSetSize / letterSize;
    PangoFontDescription* font =
        FontOf(IsLatin(marked_.plain) ? style_.font : TheFonts().WithFallback(style_.font), style_.weight);
    pango_layout_set_font_description(&layout_, font);
    // The layout has made its own copy.
    pango_font_description_free(font);

    Attributes attributes;
    const std::size_t all = marked_.plain.size();
    if (style_.letterSpacing != 0) {
        attributes.Add(pango_attr_letter_spacing_new(Units(style_.letterSpacing * scale_)), 0, all);
    }
    if (!style_.features.empty()) attributes.Add(pango_attr_font_features_new(style_.features.c_str()), 0, all);
    // In a style of size 40 that is set at 20, a piece of size 60 comes out at 30. A style without
    // a size leaves pieces as they are.
    const float change = style_.size > 0 ? letterSize / style_.size : 1;  // sizes within the text follow
    for (const TextPiece& piece : marked_.pieces) {
        const float size = (piece.size ? *piece.size * change : letterSize) * scale_;
        const auto add = [&](PangoAttribute* attribute) { attributes.Add(attribute, piece.begin, piece.end); };
        if (piece.size) add(pango_attr_size_new_absolute(std::max(1, Units(size))));
        if (piece.bold) {
            // Two steps heavier than the text, but from 700 to 900: 400 gives 700, 600 gives 800,
            // 800 gives 900.
            const int weight = std::max<int>(PANGO_WEIGHT_BOLD, std::min(style_.weight + 200, 900));
            add(pango_attr_weight_new(static_cast<PangoWeight>(weight)));
        }
        if (piece.sprite.empty()) continue;
        const Sprite* picture = PictureNamed(piece.sprite);
        if (picture && picture->PixelRect().height > 0) add(PictureBox(*picture, size * kPictureHeight));
    }
    // Pango takes the range for one word and so allows no break inside. If it is wider than the
    // line it is still broken, which BreaksWords notices.
    for (const TextPhrase& phrase : phrases_) attributes.Add(pango_attr_word_new(), phrase.begin, phrase.end);
    attributes.HandOver(layout_);
}

void TextSetting::SetWidth(float width) {
    // The extra unit keeps a line that just fills the room from wrapping through rounding. -1
    // means no limit.
    pango_layout_set_width(&layout_, width > 0 ? Units(width * scale_) + 1 : -1);
}
void TextSetting::SetRoom(Vec2 room) {
    SetWidth(style_.wraps || style_.shortens ? room.x : 0);
    // Wrapped text without a height has room for all its lines, so there is nothing to shorten.
    if (!style_.shortens || room.x <= 0 || (style_.wraps && room.y <= 0)) return;
    pango_layout_set_ellipsize(&layout_, PANGO_ELLIPSIZE_END);
    // -1 stands for one line in each paragraph, a positive height for as many lines as it holds.
    pango_layout_set_height(&layout_, style_.wraps ? Units(room.y * scale_) : -1);
}
// Searches for the narrowest width that keeps the number of lines and breaks no word. `high` is at
// all times a width that works, so it is the one to end with.
void TextSetting::Balance() {
    constexpr int kMostLines = 4, kClose = 8 * PANGO_SCALE;
    const int lines = pango_layout_get_line_count(&layout_), room = pango_layout_get_width(&layout_);
    if (style_.align != TextAlign::Center || !style_.wraps || room < 0 || lines < 2 || lines > kMostLines) return;
    const bool hasOwnBreaks = marked_.plain.find('\n') != std::string::npos;
    if (hasOwnBreaks || pango_layout_is_ellipsized(&layout_) || BreaksWords()) return;
    int low = room / lines, high = room;
    while (high - low > kClose) {
        const int middle = (low + high) / 2;
        pango_layout_set_width(&layout_, middle);
        const bool isEnough =
            pango_layout_get_line_count(&layout_) == lines && !BreaksWords() && !pango_layout_is_ellipsized(&layout_);
        (isEnough ? high : low) = middle;
    }
    pango_layout_set_width(&layout_, high);
    // Pango centres within the narrower width, so the lines must move by half of what was cut off:
    // from 600 to 440 that is 80.
    indent_ = (room - high) / 2;
}
Vec2 TextSetting::Measure() const {
    PangoRectangle all;
    pango_layout_get_extents(&layout_, nullptr, &all);
    return Vec2(all.width, all.height) / (PANGO_SCALE * scale_);
}

// A word longer than a line goes on in the next one.
bool TextSetting::BreaksWords() const {
    int count = 0;
    const PangoLogAttr* places = pango_layout_get_log_attrs_readonly(&layout_, &count);
    const char* text = pango_layout_get_text(&layout_);
    for (int i = 1; i < pango_layout_get_line_count(&layout_); ++i) {
        const int start = pango_layout_get_line_readonly(&layout_, i)->start_index;
        // Lines start at a byte, but the places are counted in characters. A line that starts
        // where no break is allowed has cut a word.
        const auto at = g_utf8_pointer_to_offset(text, text + start);
        if (at < count && !places[at].is_line_break) return true;
    }
    return false;
}
// Halves the range until it is within a pixel. From 10 to 40 at density 2 that takes six steps
// after the first try. The lower end is not tried, so it is also the answer when nothing fits.
float TextSetting::FindSize(Vec2 room) {
    constexpr float kRounding = 0.01f;
    const auto fits = [&](float size) {
        SetSize(size);
        SetWidth(style_.wraps ? room.x : 0);
        const Vec2 taken = Measure();
        return (room.x <= 0 || taken.x <= room.x + kRounding) && (room.y <= 0 || taken.y <= room.y + kRounding) &&
               !BreaksWords();
    };
    const float pixel = 1 / density_;
    float low = std::max(pixel, std::min(style_.smallest, style_.largest)), high = std::max(low, style_.largest);
    if (fits(high)) return high;
    while (high - low > pixel) {
        const float middle = (low + high) / 2;
        (fits(middle) ? low : high) = middle;
    }
    return low;
}

// Needs pieces sorted by their begin. With begins 0, 5 and 9, byte 7 finds the first that starts
// later, 9, and steps back to 5.
const TextPiece& TextSetting::PieceAt(std::size_t byte) const {
    static const TextPiece none;
    const auto after = std::upper_bound(marked_.pieces.begin(), marked_.pieces.end(), byte,
                                        [](std::size_t b, const TextPiece& p) { return b < p.begin; });
    return after == marked_.pieces.begin() ? none : *std::prev(after);
}

}  // namespace engine

#include "platform/servers/ShareCard.h"

#include <pango/pangocairo.h>

#include "engine/base/math/Math.h"
#include "engine/draw/text/Fonts.h"
#include "engine/draw/text/Layouts.h"
#include "engine/draw/text/TextStyle.h"
#include "engine/files/Resources.h"

namespace platform::servers {
namespace {

using engine::Rect;

constexpr int kWidth = 1200, kHeight = 630;
constexpr std::uint32_t kWhite = 0xFFFFFFFF, kSoft = 0xCFC4F7FF;

struct Text {
    float size, smallest;
    std::uint32_t color = kWhite;
    PangoAlignment align = PANGO_ALIGN_CENTER;
};

// Draws into a picture in memory; y goes down, as Cairo has it.
class Painter {
public:
    Painter(PangoLayout& layout, const std::string& fonts)
        : surface_(cairo_image_surface_create(CAIRO_FORMAT_RGB24, kWidth, kHeight)),
          pen_(cairo_create(surface_)),
          layout_(layout),
          font_(engine::FontOf(fonts, 800)) {
        pango_layout_set_wrap(&layout, PANGO_WRAP_WORD_CHAR);
    }
    ~Painter() {
        pango_font_description_free(font_);
        cairo_destroy(pen_);
        cairo_surface_destroy(surface_);
    }
    Painter(const Painter&) = delete;
    Painter& operator=(const Painter&) = delete;

    void Picture(const std::string& path, const Rect& area) {
        const auto file = engine::TheResources().Find(path, ".png");
        cairo_surface_t* picture = cairo_image_surface_create_from_png(file.value_or("").c_str());
        if (cairo_surface_status(picture) == CAIRO_STATUS_SUCCESS) {
            cairo_save(pen_);
            cairo_translate(pen_, area.x, area.y);
            cairo_scale(pen_, area.width / cairo_image_surface_get_width(picture),
                        area.height / cairo_image_surface_get_height(picture));
            cairo_set_source_surface(pen_, picture, 0, 0);
            cairo_pattern_set_filter(cairo_get_source(pen_), CAIRO_FILTER_BEST);
            cairo_paint(pen_);
            cairo_restore(pen_);
        }
        cairo_surface_destroy(picture);
    }

    // Becomes smaller until it fits, in as many lines as have room, and is then shortened.
    void Write(const std::string& text, const Rect& area, const Text& style) {
        pango_layout_set_text(&layout_, text.data(), static_cast<int>(text.size()));
        pango_layout_set_alignment(&layout_, style.align);
        pango_layout_set_width(&layout_, Units(area.width));
        pango_layout_set_ellipsize(&layout_, PANGO_ELLIPSIZE_NONE);
        const auto heightAt = [this](float size) {
            pango_font_description_set_absolute_size(font_, Units(size));
            pango_layout_set_font_description(&layout_, font_);
            return Height();
        };
        float size = style.size;
        while (heightAt(size) > area.height && size > style.smallest) size -= 2;
        pango_layout_set_height(&layout_, Units(area.height));
        pango_layout_set_ellipsize(&layout_, PANGO_ELLIPSIZE_END);
        Color(style.color);
        cairo_move_to(pen_, area.x, area.y + (area.height - Height()) / 2);
        pango_cairo_show_layout(pen_, &layout_);
    }

    void Fill(const Rect& area, std::uint32_t color, float round = 0) {
        Outline(area, round);
        Color(color);
        cairo_fill(pen_);
    }
    void Rim(const Rect& area, std::uint32_t color, float round) {
        Outline(area, round);
        Color(color);
        cairo_set_line_width(pen_, 3);
        cairo_stroke(pen_);
    }

    std::string Png() const {
        std::string png;
        const auto add = [](void* to, const unsigned char* bytes, unsigned count) {
            static_cast<std::string*>(to)->append(reinterpret_cast<const char*>(bytes), count);
            return CAIRO_STATUS_SUCCESS;
        };
        cairo_surface_write_to_png_stream(surface_, add, &png);
        return png;
    }

private:
    static int Units(float pixels) { return static_cast<int>(std::lround(pixels * PANGO_SCALE)); }
    float Height() const {
        int height = 0;
        pango_layout_get_size(&layout_, nullptr, &height);
        return static_cast<float>(height) / PANGO_SCALE;
    }
    void Color(std::uint32_t rgba) {
        const auto part = [rgba](int shift) { return (rgba >> shift & 0xFF) / 255.0; };
        cairo_set_source_rgba(pen_, part(24), part(16), part(8), part(0));
    }
    void Outline(const Rect& area, float round) {
        const double r = round, left = area.x + r, right = area.Right() - r, top = area.y + r, bottom = area.Top() - r;
        const double quarter = std::numbers::pi / 2;
        cairo_new_sub_path(pen_);
        cairo_arc(pen_, right, top, r, -quarter, 0);
        cairo_arc(pen_, right, bottom, r, 0, quarter);
        cairo_arc(pen_, left, bottom, r, quarter, 2 * quarter);
        cairo_arc(pen_, left, top, r, 2 * quarter, 3 * quarter);
        cairo_close_path(pen_);
    }

    cairo_surface_t* surface_;
    cairo_t* pen_;
    PangoLayout& layout_;
    PangoFontDescription* font_;
};

// The moon carries the score, like on the game's own result.
void DrawResult(Painter& painter, const ShareCard::Row& result) {
    painter.Picture("pictures/parts/moon", {400, 112, 400, 400});
    painter.Write(result.amount, {430, 230, 340, 110}, {.size = 96, .smallest = 48});
    painter.Write(result.name, {425, 340, 350, 64}, {.size = 48, .smallest = 34, .color = kSoft});
}

void DrawRanking(Painter& painter, const std::vector<ShareCard::Row>& rows) {
    constexpr float kRow = 118, kRound = 40;
    const float height = kRow * static_cast<float>(rows.size());
    const Rect panel{190, 314 - height / 2, 820, height};
    painter.Fill(panel, 0x1B1452E6, kRound);
    float top = panel.y;
    for (const ShareCard::Row& row : rows) {
        if (row.isOwn) painter.Fill({panel.x + 12, top + 10, panel.width - 24, kRow - 20}, 0x8A2F86FF, kRound - 12);
        Text words{.size = 52, .smallest = 36, .color = row.isOwn ? kWhite : kSoft};
        painter.Write(std::to_string(row.rank), {panel.x + 24, top, 120, kRow}, words);
        words.align = PANGO_ALIGN_LEFT;
        painter.Write(row.name, {panel.x + 160, top, 390, kRow}, words);
        words.align = PANGO_ALIGN_RIGHT;
        painter.Write(row.amount, {panel.x + 560, top, 220, kRow}, words);
        top += kRow;
    }
    painter.Rim(panel, 0xFF8AD0B0, kRound);
}

}  // namespace

std::function<std::string()> ShareCard::Drawing() const {
    return [card = *this, layout = engine::TakeLayout(),
            fonts = engine::TheFonts().WithFallback(engine::TextStyle().font)] {
        Painter painter(*layout, fonts);
        painter.Picture("pictures/parts/share-card", {0, 0, kWidth, kHeight});
        if (card.rows.size() == 1) DrawResult(painter, card.rows.front());
        else DrawRanking(painter, card.rows);
        switch (card.kind) {
            case Kind::Song: painter.Write(card.title, {130, 14, 940, 100}, {.size = 60, .smallest = 36}); break;
            case Kind::Challenge: painter.Picture("pictures/parts/quest-battle", {552, 8, 96, 96}); break;
            case Kind::Crowns: painter.Picture("pictures/marks/crown", {545, 12, 110, 110}); break;
        }
        return painter.Png();
    };
}

}  // namespace platform::servers

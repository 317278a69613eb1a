#include "engine/draw/text/LetterShape.h"

#include <cairo.h>
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_STROKER_H

namespace engine {
namespace {

FT_Library FreeType() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made) != 0) throw std::runtime_error("no FreeType");
        return made;
    }();
    return library;
}

FT_Pos SixtyFourths(double pixels) { return std::lround(pixels * 64); }

// A path of Cairo's as FreeType takes it, y up from the lower left corner of an area.
class Contours {
    // FreeType 2.13.3 made both unsigned.
    using Tag = std::remove_pointer_t<decltype(FT_Outline::tags)>;
    using Index = std::remove_pointer_t<decltype(FT_Outline::contours)>;

public:
    Contours(const cairo_path_t& path, const Coverage& area) : area_(area) {
        for (int i = 0; i < path.num_data; i += path.data[i].header.length) {
            const cairo_path_data_t* piece = path.data + i;
            switch (piece->header.type) {
                case CAIRO_PATH_MOVE_TO:
                    Close();
                    Add(piece[1], FT_CURVE_TAG_ON);
                    break;
                case CAIRO_PATH_LINE_TO: Add(piece[1], FT_CURVE_TAG_ON); break;
                case CAIRO_PATH_CURVE_TO:
                    Add(piece[1], FT_CURVE_TAG_CUBIC);
                    Add(piece[2], FT_CURVE_TAG_CUBIC);
                    Add(piece[3], FT_CURVE_TAG_ON);
                    break;
                case CAIRO_PATH_CLOSE_PATH: Close(); break;
            }
        }
        Close();
    }
    FT_Outline Outline() {
        return {.n_contours = static_cast<Index>(ends_.size()),
                .n_points = static_cast<Index>(points_.size()),
                .points = points_.data(),
                .tags = tags_.data(),
                .contours = ends_.data(),
                .flags = 0};
    }

private:
    void Add(const cairo_path_data_t& at, int tag) {
        points_.push_back({SixtyFourths(at.point.x - area_.left), SixtyFourths(area_.top + area_.height - at.point.y)});
        tags_.push_back(static_cast<Tag>(tag));
    }
    void Close() {
        const std::size_t first = ends_.empty() ? 0 : static_cast<std::size_t>(ends_.back()) + 1;
        const auto isFirst = [&](const FT_Vector& p) { return p.x == points_[first].x && p.y == points_[first].y; };
        if (points_.size() > first + 1 && isFirst(points_.back())) {  // the way back is understood
            points_.pop_back();
            tags_.pop_back();
        }
        if (points_.size() < first + 3) {  // nothing is inside
            points_.resize(first);
            tags_.resize(first);
        } else {
            ends_.push_back(static_cast<Index>(points_.size() - 1));
        }
    }
    const Coverage& area_;
    std::vector<FT_Vector> points_;
    std::vector<Tag> tags_;
    std::vector<Index> ends_;
};

void Fill(const FT_Outline& outline, Coverage& coverage) {
    FT_Bitmap bitmap{};
    bitmap.rows = static_cast<unsigned>(coverage.height);
    bitmap.width = static_cast<unsigned>(coverage.width);
    bitmap.pitch = coverage.width;
    bitmap.buffer = coverage.parts.data();
    bitmap.num_grays = 256;
    bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
    FT_Outline_Get_Bitmap(FreeType(), const_cast<FT_Outline*>(&outline), &bitmap);
}

// A line of twice that width along the edge, with round corners.
void FillRim(FT_Outline& outline, float spread, Coverage& coverage) {
    FT_Stroker stroker = nullptr;
    if (FT_Stroker_New(FreeType(), &stroker) != 0) return;
    FT_Stroker_Set(stroker, SixtyFourths(spread), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    FT_UInt points = 0, contours = 0;
    FT_Outline rim{};
    if (FT_Stroker_ParseOutline(stroker, &outline, false) == 0 &&
        FT_Stroker_GetCounts(stroker, &points, &contours) == 0 &&
        FT_Outline_New(FreeType(), points, static_cast<int>(contours), &rim) == 0) {
        rim.n_points = rim.n_contours = 0;  // it adds to them
        FT_Stroker_Export(stroker, &rim);
        Fill(rim, coverage);
        FT_Outline_Done(FreeType(), &rim);
    }
    FT_Stroker_Done(stroker);
}

using Path = std::unique_ptr<cairo_path_t, void (*)(cairo_path_t*)>;

Path PathOf(cairo_scaled_font_t& font, cairo_glyph_t glyph) {
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_A8, 1, 1);
    cairo_t* pen = cairo_create(surface);
    cairo_set_scaled_font(pen, &font);
    cairo_glyph_path(pen, &glyph, 1);
    Path path(cairo_copy_path(pen), &cairo_path_destroy);
    cairo_destroy(pen);
    cairo_surface_destroy(surface);
    return path;
}

}  // namespace

Coverage CoverageOf(cairo_scaled_font_t& font, unsigned glyph, float spread, float reach) {
    const cairo_glyph_t one{glyph, 0, 0};
    cairo_text_extents_t size;
    cairo_scaled_font_glyph_extents(&font, &one, 1, &size);
    if (size.width <= 0 || size.height <= 0) return {};
    const double around = static_cast<double>(spread) + reach;
    Coverage all;
    all.left = static_cast<int>(std::floor(size.x_bearing - around));
    all.top = static_cast<int>(std::floor(size.y_bearing - around));
    all.width = static_cast<int>(std::ceil(size.x_bearing + size.width + around)) - all.left;
    all.height = static_cast<int>(std::ceil(size.y_bearing + size.height + around)) - all.top;
    all.parts.resize(static_cast<std::size_t>(all.width) * all.height);

    Contours shape(*PathOf(font, one), all);
    FT_Outline outline = shape.Outline();
    Fill(outline, all);
    if (spread <= 0) return all;
    Coverage rim = all;
    std::ranges::fill(rim.parts, 0);
    FillRim(outline, spread, rim);
    for (std::size_t i = 0; i < all.parts.size(); ++i) {
        const int a = all.parts[i], b = rim.parts[i];
        all.parts[i] = static_cast<std::uint8_t>(a + b - (a * b + 127) / 255);
    }
    return all;
}

}  // namespace engine

/*
 * Draws letters and small pictures once and keeps them together on one sheet. Letter and Picture
 * make a key, and Use looks it up; when it is new, Draw makes the pixels, FindRoom finds a place
 * and Write puts them there. Callers share ownership of a glyph, and its room can be given away
 * once only the table holds it. When room runs out, unused glyphs go first, and then the sheet
 * doubles its side. Fonts are kept alive while a kept key names them by address.
 */
#include "engine/draw/text/Glyphs.h"

#include <cairo-ft.h>
#include <pango/pangocairo.h>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/gpu/TexturePlaces.h"
#include "engine/draw/text/Layouts.h"
#include "engine/draw/text/LetterShape.h"
#include "engine/time/LongFrames.h"
#include "engine/time/MainQueue.h"

namespace engine {
namespace {

// Growing costs several frames, so the first sheet is large enough for the menus and a play together.
constexpr int kFirstSide = 2048, kLargestSide = 8192;
constexpr int kAlign = 4;  // what a part of a sheet begins and ends at
constexpr int kEdge = 2;   // clear pixels around each glyph; two neighbours make four

// With a detail of 0.5 the sheet begins at 1024 instead of 2048.
int FirstSide() { return static_cast<int>(kFirstSide * Glyphs::Detail()); }
// Rounded up to a multiple of kAlign: 12 takes 12 + 4 = 16, and 13 takes 17, which becomes 20.
int Taken(int length) { return (length + 2 * kEdge + kAlign - 1) / kAlign * kAlign; }  // with its edges

// Three passes of an even blur come close to a soft one. Each adds up what comes into reach and takes off what leaves
// it: along a row pixel by pixel, and down the columns for all of a row at once.
class Blur {
public:
    // All the work is done here, in place. A radius of 6 gives a reach of 3, so each mean is taken
    // over 7 pixels.
    Blur(std::vector<std::uint8_t>& mask, int width, int height, float radius)
        : width_(static_cast<std::size_t>(width)),
          height_(static_cast<std::size_t>(height)),
          reach_(static_cast<std::size_t>(std::max(1L, std::lround(radius / 2)))) {
        for (int i = 0; i < 3; ++i) {
            for (std::size_t y = 0; y < height_; ++y) AlongRow(mask.data() + y * width_);
            DownColumns(mask);
        }
    }

private:
    // Both begin and end with as much nothing as is in reach.
    void AlongRow(std::uint8_t* row) {
        // The row is overwritten as it goes, so the sums read from this copy, which is shifted by
        // the reach. With a reach of 1 the row 0, 90, 0 becomes 30, 30, 30.
        line_.assign(width_ + 2 * reach_ + 1, 0);
        std::copy_n(row, width_, line_.begin() + static_cast<std::ptrdiff_t>(reach_));
        int sum = 0;
        for (std::size_t x = 0; x < 2 * reach_; ++x) sum += line_[x];
        for (std::size_t x = 0; x < width_; ++x) {
            sum += line_[x + 2 * reach_];
            row[x] = Mean(sum);
            sum -= line_[x];
        }
    }
    void DownColumns(std::vector<std::uint8_t>& mask) {
        sums_.assign(width_, 0);
        before_.assign((height_ + 2 * reach_ + 1) * width_, 0);
        std::copy(mask.begin(), mask.end(), before_.begin() + static_cast<std::ptrdiff_t>(reach_ * width_));
        // The sums start with all rows in reach of the first one but the last, which the loop
        // below adds as it comes.
        for (std::size_t i = 0; i < 2 * reach_ * width_; i += width_) {
            for (std::size_t x = 0; x < width_; ++x) sums_[x] += before_[i + x];
        }
        for (std::size_t i = 0; i < height_ * width_; i += width_) {
            // In the padded copy, row i is the one a reach above the row being written, and the
            // one that comes lies a reach below it.
            const std::uint8_t *leaves = before_.data() + i, *comes = leaves + 2 * reach_ * width_;
            int* __restrict sums = sums_.data();  // overlaps nothing else, so the loop can be vectorised
            std::uint8_t* __restrict to = mask.data() + i;
            for (std::size_t x = 0, width = width_; x < width; ++x) {
                const int sum = sums[x] + comes[x];
                to[x] = Mean(sum);
                sums[x] = sum - leaves[x];
            }
        }
    }
    // Rounded down. The half keeps it from falling below a whole number, and to divide would be slow.
    std::uint8_t Mean(int sum) const {
        // Three full pixels give 765.5 / 3 = 255.17, cut to 255; without the half, a third that is
        // stored slightly too small could make it 254.
        return static_cast<std::uint8_t>(static_cast<int>((static_cast<float>(sum) + 0.5f) * part_));
    }

    std::size_t width_, height_, reach_;
    // Members are initialised in the order they are declared, so this must stay below reach_.
    float part_ = 1 / static_cast<float>(2 * reach_ + 1);
    std::vector<std::uint8_t> line_, before_;
    std::vector<int> sums_;
};

bool HasColors(cairo_scaled_font_t& font) {
    const FT_Face face = cairo_ft_scaled_font_lock_face(&font);
    const bool has = face && FT_HAS_COLOR(face);
    // Each successful lock needs its unlock, and the face may not be used after it.
    if (face) cairo_ft_scaled_font_unlock_face(&font);
    return has;
}

Pixels White(const Coverage& shape) {
    Pixels pixels(shape.width, shape.height);
    // Clear pixels are white too, so that blending between neighbours brings no dark rim.
    std::ranges::fill(pixels.rgba, 255);
    for (std::size_t i = 0; i < shape.parts.size(); ++i) pixels.rgba[i * 4 + 3] = shape.parts[i];
    return pixels;
}

// Whether the letter has colours of its own. Cairo has them multiplied by alpha, in the machine's order.
bool DrawColors(cairo_scaled_font_t& font, unsigned glyph, const Coverage& area, Pixels& pixels) {
    pixels = Pixels(area.width, area.height);
    // Drawn with white, a letter without colours has all four bytes equal: half covered it is
    // 0x80808080, which is 0x80 * 0x01010101. One pixel that differs makes the letter a coloured
    // one.
    bool isColored = false;
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, area.width, area.height);
    cairo_t* pen = cairo_create(surface);
    // Moved by the corner of the area, so that the drawing lines up with the coverage pixel by
    // pixel.
    const cairo_glyph_t one{glyph, static_cast<double>(-area.left), static_cast<double>(-area.top)};
    cairo_set_source_rgb(pen, 1, 1, 1);
    cairo_set_scaled_font(pen, &font);
    cairo_show_glyphs(pen, &one, 1);
    // Cairo may still hold back some drawing; its pixels may be read only after this.
    cairo_surface_flush(surface);
    const unsigned char* data = cairo_image_surface_get_data(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    for (int y = 0; y < pixels.height; ++y) {
        const auto* row = reinterpret_cast<const std::uint32_t*>(data + std::ptrdiff_t{y} * stride);
        std::uint8_t* to = pixels.At(0, y);
        for (int x = 0; x < pixels.width; ++x, to += 4) {
            const std::uint32_t p = row[x], a = p >> 24;
            for (int i = 0; i < 3; ++i) {
                const std::uint32_t part = p >> (16 - 8 * i) & 0xFF;
                // Takes the alpha out again, rounding to the nearest: 64 at alpha 128 becomes
                // (16320 + 64) / 128 = 128. Where alpha is 0 there is nothing to divide by, and
                // white is used.
                to[i] = static_cast<std::uint8_t>(a == 0 ? 255 : std::min(255u, (part * 255 + a / 2) / a));
            }
            to[3] = static_cast<std::uint8_t>(a);
            isColored = isColored || p != a * 0x01010101u;
        }
    }
    cairo_destroy(pen);
    cairo_surface_destroy(surface);
    return isColored;
}

Glyph DrawPicture(const Sprite* sprite, int height, Pixels& pixels) {
    const Texture* texture = sprite ? sprite->GetTexture() : nullptr;
    if (!texture) return {};
    const Rect& r = sprite->PixelRect();
    // Keeps the proportions: a part of 100 by 50 at height 32 becomes 64 wide. A very narrow one
    // still gets one pixel, as a width of 0 would mean that there is nothing to show.
    const int width = std::max(1, static_cast<int>(std::lround(static_cast<float>(height) * r.width / r.height)));
    // Rows of pixels count from the top, but the rectangle from the bottom: with a height of 256
    // and a top at 200, the part begins at row 56.
    const int top = texture->Height() - static_cast<int>(r.Top());
    pixels = texture->Read()
                 .Part(static_cast<int>(r.x), top, static_cast<int>(r.width), static_cast<int>(r.height))
                 .Scaled(width, height);
    return {.width = width, .height = height, .colored = true};
}

}  // namespace

struct Glyphs::ScaledFont {  // one of Pango's in another size
    ScaledFont(PangoFont& of, float by) : origin(&of), scale(by) {
        g_object_ref(origin);  // its address must not be given to another one
        cairo_scaled_font_t* from = pango_cairo_font_get_scaled_font(PANGO_CAIRO_FONT(&of));
        // The font stays null then, and Draw answers with an empty glyph.
        if (!from) return;
        cairo_matrix_t letters, page;
        cairo_scaled_font_get_font_matrix(from, &letters);
        cairo_scaled_font_get_ctm(from, &page);
        // Only the letters are scaled; the page matrix and the options stay as Pango chose them.
        cairo_matrix_scale(&letters, scale, scale);
        cairo_font_options_t* options = cairo_font_options_create();
        cairo_scaled_font_get_font_options(from, options);
        font = cairo_scaled_font_create(cairo_scaled_font_get_font_face(from), &letters, &page, options);
        cairo_font_options_destroy(options);
    }
    ~ScaledFont() {
        cairo_scaled_font_destroy(font);
        g_object_unref(origin);
    }
    ScaledFont(const ScaledFont&) = delete;
    ScaledFont& operator=(const ScaledFont&) = delete;
    PangoFont* const origin;
    const float scale;
    cairo_scaled_font_t* font = nullptr;
};

Glyphs& TheGlyphs() {
    static PerRun<Glyphs> glyphs;
    return *glyphs;
}

// Spots on the shelves are pixels on the sheet, so both must begin with the same side and grow
// together.
Glyphs::Glyphs() : layout_(TakeLayout()), shelves_(FirstSide()), sheet_(&Texture::MakeSheet(FirstSide(), "letters")) {}
Glyphs::~Glyphs() {
    scaled_.reset();
    for (PangoFont* font : held_) g_object_unref(font);
}

float Glyphs::Detail() { return TheGpu().Ready() ? TheGpu().Places().Detail() : 1; }

// ---------------------------------------------------------------- room on the sheet
void Glyphs::ForgetUnused() {
    std::erase_if(glyphs_, [this](const auto& entry) {
        const Glyph& g = *entry.second;
        // More than one owner means that somebody outside the table still shows it.
        if (entry.second.use_count() > 1) return false;
        // The spot begins at the edge, not at the glyph, and its width must be the one that Use
        // asked for.
        if (g.width > 0) shelves_.Give({g.x - kEdge, g.y - kEdge}, Taken(g.width));
        return true;
    });
    // This comes after the glyphs are gone: a font may be let go only when no key has its address,
    // or a new font at that address would be given the old letters.
    std::set<const PangoFont*> shown;
    for (const auto& [key, glyph] : glyphs_) shown.insert(key.font);
    std::erase_if(held_, [&](PangoFont* font) {
        if (shown.contains(font)) return false;
        g_object_unref(font);
        return true;
    });
}
void Glyphs::Grow() {
    Log("the glyph atlas grows");
    const Pixels old = sheet_->Read();
    const std::string name = sheet_->name;
    // What was drawn in this frame still shows it.
    TheMainQueue().Post([sheet = Ref<Texture>(*sheet_)] {
        if (sheet) sheet->Destroy();
    });
    sheet_ = &Texture::MakeSheet(old.width * 2, name);
    // The old pixels go to the same corner, so the positions of all glyphs stay valid. Their share
    // of the sheet's width does not, and sheetLife_ tells of that.
    sheet_->WritePart(0, 0, old);
    shelves_.Widen(old.width * 2);
    ++sheetLife_;
}
bool Glyphs::FindRoom(Glyph& glyph, int width, int height) {
    auto spot = shelves_.Take(width, height);
    if (!spot) {
        // Cheaper than growing, so it is tried first. The glyph that needs the room is not in the
        // table yet and cannot be lost here.
        ForgetUnused();
        spot = shelves_.Take(width, height);
    }
    // One doubling may not be enough for a large glyph. From 2048 it goes to 4096 and at most to
    // 8192.
    while (!spot && sheet_->Width() < kLargestSide) {
        Grow();
        spot = shelves_.Take(width, height);
    }
    if (!spot) return false;
    glyph.x = spot->x + kEdge;
    glyph.y = spot->y + kEdge;
    return true;
}

// ---------------------------------------------------------------- drawing them once
Glyphs::Held Glyphs::Use(const Key& key) {
    auto found = glyphs_.find(key);
    if (found == glyphs_.end()) {
        const Timed timed("drawing letters");
        Pixels pixels;
        Glyph glyph = Draw(key, pixels);
        if (glyph.width > 0) {
            if (!FindRoom(glyph, Taken(glyph.width), Taken(glyph.height))) {
                LogWarning("there is no room for another letter");
                // Nothing is entered in the table, so the next use tries again.
                return nullptr;
            }
            Write(glyph, pixels);
        }
        // Glyphs without pixels, such as a space, are entered as well: they are not drawn again,
        // though the answer is null. Making room may have changed the table, so the iterator is
        // taken anew.
        found = glyphs_.emplace(key, std::make_shared<const Glyph>(glyph)).first;
    }
    return found->second->width == 0 ? nullptr : found->second;
}
void Glyphs::Write(const Glyph& glyph, const Pixels& pixels) {
    // The edge is written along with the glyph, because another one may have left pixels in this
    // room.
    sheet_->WritePart(glyph.x - kEdge, glyph.y - kEdge,
                      pixels.Part(-kEdge, -kEdge, Taken(glyph.width), Taken(glyph.height)));
}
void Glyphs::DrawAgain() {
    ForgetUnused();
    // A key holds all that is needed to draw its glyph, so each is drawn afresh into the room it
    // already has, and those who hold it need not change.
    for (const auto& [key, glyph] : glyphs_) {
        Pixels pixels;
        if (Draw(key, pixels).width > 0) Write(*glyph, pixels);
    }
}

const Glyphs::ScaledFont& Glyphs::Scaled(PangoFont& font, float scale) {
    // Only the last one is kept, which serves a run of letters in one font and size. The reference
    // is good until another font or scale is asked for.
    if (!scaled_ || scaled_->origin != &font || scaled_->scale != scale)
        scaled_ = std::make_unique<ScaledFont>(font, scale);
    return *scaled_;
}

Glyph Glyphs::Draw(const Key& key, Pixels& pixels) {
    // Without a font the key is for a picture, and its glyph number is the height in pixels.
    if (!key.font) return DrawPicture(key.picture.Get(), static_cast<int>(key.glyph), pixels);
    cairo_scaled_font_t* scaled = Scaled(*key.font, key.scale).font;
    if (!scaled) return {};
    // Three passes that reach half the blur each carry it 1.5 times as far: a blur of 6 spreads by
    // 3 * 3 = 9 pixels.
    Coverage shape = CoverageOf(*scaled, key.glyph, key.spread, key.blur * 1.5f);
    if (shape.parts.empty()) return {};
    bool colored = false;
    if (HasColors(*scaled)) {  // a halo has only the shape of it
        // DrawColors must stand first in this condition: it fills the pixels, whose alpha is read
        // below even for a halo.
        colored = DrawColors(*scaled, key.glyph, shape, pixels) && key.spread <= 0 && key.blur <= 0;
        for (std::size_t i = 0; i < shape.parts.size(); ++i) shape.parts[i] = pixels.rgba[i * 4 + 3];
    }
    if (key.blur > 0) Blur(shape.parts, shape.width, shape.height, key.blur);
    if (!colored) pixels = White(shape);
    // Cairo counts downwards from the baseline and the offset upwards, to the lower edge: a top of
    // -10 and a height of 12 give -2, two pixels below the baseline.
    const Vec2 offset(shape.left, -shape.top - shape.height);
    return {.width = shape.width, .height = shape.height, .offset = offset, .colored = colored};
}

Glyphs::Held Glyphs::Letter(PangoFont* font, unsigned glyph, float scale, float spread, float blur) {
    // Until the font is held below, it is the caller who must keep it alive.
    Held letter = Use({font, nullptr, glyph, scale, spread, blur});
    if (held_.insert(font).second) g_object_ref(font);  // only now: making room lets go of fonts without letters
    return letter;
}
Glyphs::Held Glyphs::Picture(const Sprite& sprite, int height) {
    const Rect& r = sprite.PixelRect();
    // Sizes below one pixel are turned away here, before DrawPicture divides by the height of the
    // part.
    if (!sprite.GetTexture() || r.height < 1 || r.width < 1 || height < 1) return nullptr;
    return Use({nullptr, sprite, static_cast<std::uint32_t>(height), 1, 0, 0});
}

}  // namespace engine

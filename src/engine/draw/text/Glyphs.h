#pragma once
#include "engine/base/math/Math.h"
#include "engine/base/types/Ref.h"
#include "engine/draw/Pixels.h"
#include "engine/draw/gpu/Shelves.h"

typedef struct _PangoFont PangoFont;
typedef struct _PangoLayout PangoLayout;

namespace engine {

class Sprite;
class Texture;

// A letter, its halo or a small sprite, drawn once for each size and kept as long as a text shows it.
struct Glyph {
    int x = 0, y = 0, width = 0, height = 0;  // on the sheet, from its upper left
    Vec2 offset{0};                           // from the pen to its lower left corner, y up
    bool colored = false;                     // keeps its own colours
};

// The glyph atlas: the letters that are shown now, all on one texture, so that a text is one draw call.
class Glyphs {
public:
    Glyphs();
    ~Glyphs();
    PangoLayout& Layout() { return *layout_; }  // for whoever lays out next
    Texture& Sheet() { return *sheet_; }
    void DrawAgain();  // to where they are, when the GPU has lost them
    // Pixels on the sheet for one of the phone's: half of one while the window shows all pictures at half their size.
    static float Detail();
    std::uint32_t SheetLife() const { return sheetLife_; }  // another sheet, other coordinates on it

    // What nobody holds any more may be forgotten. Null for what has no picture, a space for one.
    using Held = std::shared_ptr<const Glyph>;
    // At `scale` times the font's size; the other two in pixels.
    Held Letter(PangoFont* font, unsigned glyph, float scale, float spread, float blur);
    Held Picture(const Sprite& sprite, int height);

private:
    struct Key {
        PangoFont* font;
        Ref<const Sprite> picture;  // in place of a letter; its height is the glyph
        std::uint32_t glyph;
        float scale, spread, blur;
        friend auto operator<=>(const Key&, const Key&) = default;
    };
    Held Use(const Key& key);
    Glyph Draw(const Key& key, Pixels& pixels);
    void Write(const Glyph& glyph, const Pixels& pixels);
    struct ScaledFont;
    const ScaledFont& Scaled(PangoFont& font, float scale);
    bool FindRoom(Glyph& glyph, int width, int height);
    void ForgetUnused();
    void Grow();
    std::shared_ptr<PangoLayout> layout_;
    std::map<Key, Held> glyphs_;
    std::unique_ptr<ScaledFont> scaled_;  // the last one: a text's letters follow each other
    std::set<PangoFont*> held_;           // a font's address is a key: it must not be given to another one
    Shelves shelves_;
    Texture* sheet_;
    std::uint32_t sheetLife_ = 1;
};

Glyphs& TheGlyphs();

}  // namespace engine

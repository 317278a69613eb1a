#pragma once
#include "engine/base/Prelude.h"

typedef struct _cairo_scaled_font cairo_scaled_font_t;

namespace engine {

// How much of each pixel something covers, row by row from the top.
struct Coverage {
    int left = 0, top = 0, width = 0, height = 0;  // from the pen, y down
    std::vector<std::uint8_t> parts;
};

// The shape of a letter, with a rim of `spread` pixels around it and room for `reach` more. Empty for a space. Cairo
// would draw the same, but take three times as long for a large rim.
Coverage CoverageOf(cairo_scaled_font_t& font, unsigned glyph, float spread, float reach);

}  // namespace engine

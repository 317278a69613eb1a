#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// What a box should measure along an axis (0 is the width) where a layout or fitter decides. Below 0: does not say.
struct LayoutWish {
    float least = -1, preferred = -1;
    float share = -1;  // of the room that is left over
};

// What a box was last found to wish.
struct BoxWish {
    std::uint32_t pass = 0;
    LayoutWish wish;
    float own = 0, given = -1;  // its size before a layout gave it another one
};

// A component that has such wishes for its box: texts, pictures, layouts. Of several the highest rank decides, and
// among equals the largest wish.
class ILayoutSize {
public:
    virtual ~ILayoutSize() = default;
    virtual LayoutWish Wish(int axis) const = 0;
    virtual int Rank() const { return 0; }
};

}  // namespace engine

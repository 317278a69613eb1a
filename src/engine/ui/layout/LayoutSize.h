#pragma once

namespace engine {

// What a box should measure along an axis (0 is the width) where a layout or fitter decides. Below 0: does not say.
struct LayoutWish {
    float least = -1, preferred = -1;
    float share = -1;  // of the room that is left over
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

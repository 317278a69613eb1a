#pragma once
#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

// Boxes one after another. Each gets the size it wishes, and one without wishes keeps its own. Where room is left,
// those with a share of it grow; where it is scarce, all shrink towards the least they can do with.
class LineLayout : public LayoutGroup {
public:
    float gap = 0;
    bool stretches = false;  // across the line all become as large as the room
    bool spreads = false;    // gaps grow until the line is full
    bool reversed = false;
    LayoutWish Wish(int axis) const override;

protected:
    virtual int Along() const = 0;  // the axis of the line
    void Divide(int axis, float room, std::vector<Slot>& slots) const override;
    DESCRIBED(LineLayout, gap, stretches, spreads, reversed)
};

}  // namespace engine

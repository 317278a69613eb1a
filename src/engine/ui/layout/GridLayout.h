#pragma once
#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

// Cells of one size, row by row.
class GridLayout final : public LayoutGroup {
public:
    Vec2 cell{100};  // a width of 0: columns share the room
    Vec2 gap{0};
    int columns = 0;        // 0: as many as fit
    bool byColumn = false;  // fills columns first, as many rows as `rows`, or as fit
    int rows = 0;
    BoxPlace first = BoxPlace::TopLeft;  // the corner in which it begins
    LayoutWish Wish(int axis) const override;

protected:
    void Divide(int axis, float room, std::vector<Slot>& slots) const override;
    DESCRIBED(GridLayout, cell, gap, columns, byColumn, rows, first)

private:
    struct Shape {
        int columns, rows;
    };
    Shape ShapeFor(int count, Vec2 room) const;
};

}  // namespace engine

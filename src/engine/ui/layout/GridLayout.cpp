/*
 * Places children in cells of one size and works out how much room they take. ShapeFor turns a
 * child count and a room into columns and rows; Wish and Divide both hand it the owner's current
 * size less padding, so that they agree on the shape. Divide then fills in offsets and sizes for
 * one axis, which LayoutGroup::Arrange applies.
 */
#include "engine/ui/layout/GridLayout.h"

namespace engine {

GridLayout::Shape GridLayout::ShapeFor(int count, Vec2 room) const {
    count = std::max(1, count);
    const auto fitting = [&](int axis) {
        const float step = cell[axis] + gap[axis];
        // A line of n cells takes n steps less one gap, so the gap is added to the room first:
        // cells of 100 with a gap of 10 in 320 give 330 / 110 = 3. The 0.001 absorbs rounding.
        return step > 0 ? std::max(1, static_cast<int>((room[axis] + gap[axis] + 0.001f) / step)) : 1;
    };
    const auto others = [count](int these) { return (count + these - 1) / these; };
    if (byColumn) {
        const int high = std::min(count, rows > 0 ? rows : columns > 0 ? others(columns) : fitting(1));
        return {others(high), high};
    }
    const int wide = std::min(count, columns > 0 ? columns : rows > 0 ? others(rows) : fitting(0));
    return {wide, others(wide)};
}

LayoutWish GridLayout::Wish(int axis) const {
    const int count = static_cast<int>(Boxes().size());
    if (count == 0) return {Padding(axis), Padding(axis)};
    const Vec2 room = RectBox::Need(Owner()).Size() - Vec2(Padding(0), Padding(1));
    const auto length = [&](int cells) {
        return Padding(axis) + static_cast<float>(cells) * (cell[axis] + gap[axis]) - gap[axis];
    };
    const Shape shape = ShapeFor(count, room);
    const int cells = axis == 0 ? shape.columns : shape.rows;
    const bool given = axis == 0 ? columns > 0 || byColumn : rows > 0 || !byColumn;
    // An axis whose number of cells is free can shrink to one cell, so that is its least.
    return {length(given ? cells : 1), length(cells)};
}

void GridLayout::Divide(int axis, float room, std::vector<Slot>& slots) const {
    const Vec2 all = RectBox::Need(Owner()).Size() - Vec2(Padding(0), Padding(1));
    const Shape shape = ShapeFor(static_cast<int>(slots.size()), all);
    const int cells = axis == 0 ? shape.columns : shape.rows;
    const auto count = static_cast<float>(cells);
    const float size = cell[axis] > 0 ? cell[axis] : (room - gap[axis] * (count - 1)) / count;
    // A grid larger than its room begins before it unless it is aligned to the left or top: room
    // 200, taken 320 and an alignment of 0.5 give a start of -60.
    const float taken = count * (size + gap[axis]) - gap[axis], start = (room - taken) * AlignOf(axis);
    const bool backwards = axis == 0 ? first == BoxPlace::TopRight || first == BoxPlace::BottomRight
                                     : first == BoxPlace::BottomLeft || first == BoxPlace::BottomRight;
    for (std::size_t i = 0; i < slots.size(); ++i) {
        const int n = static_cast<int>(i);
        const int column = byColumn ? n / shape.rows : n % shape.columns;
        const int row = byColumn ? n % shape.rows : n / shape.columns;
        int place = axis == 0 ? column : row;
        if (backwards) place = cells - 1 - place;
        slots[i].size = size;
        slots[i].at = start + static_cast<float>(place) * (size + gap[axis]);
    }
}

}  // namespace engine

#pragma once
#include "engine/scene/Entity.h"
#include "engine/ui/layout/LayoutSize.h"

namespace engine {

class CanvasGroup;
class Canvas;
class Control;
class Graphic;
class GraphicEffect;
class LayoutItem;
class Mask;

// Where a box stands in its parent's, in one word: its anchors and, with them, its pivot.
enum class BoxPlace : std::uint8_t {
    Free,
    Fill,        // all of the parent
    TopEdge,     // as wide as the parent
    MiddleRow,   // as wide as the parent, half way up
    BottomEdge,  // as wide as the parent
    LeftEdge,    // as high as the parent
    MiddleColumn,
    RightEdge,
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight
};
DESCRIBED_ENUM(BoxPlace, Free, Fill, TopEdge, MiddleRow, BottomEdge, LeftEdge, MiddleColumn, RightEdge, TopLeft, Top,
               TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)

// What is on beside a box, so that canvases and layouts need not search. Each enters and leaves by itself.
struct BoxParts {
    std::vector<Graphic*> graphics;  // in drawing order
    std::vector<GraphicEffect*> effects;
    std::vector<ILayoutSize*> sizes;
    CanvasGroup* group = nullptr;
    Canvas* canvas = nullptr;
    Control* control = nullptr;
    LayoutItem* item = nullptr;
    Mask* mask = nullptr;
};

// A rectangle of the interface. It hangs between two points of its parent's rectangle, the anchors, from (0, 0) at the
// lower left to (1, 1); they may lie outside. Where both are the same its size is its own, otherwise it grows with the
// parent. All of it is exact whenever read. Lengths are pixels of the canvas, y goes up.
//
//     "RectBox": { "at": "TopEdge", "insets": [48, 100, 48, 0], "size": [0, 120] }
class RectBox final : public Component, public IPlacement {
public:
    // The box of an object, null when it has none. Need() throws then, On() gives it one.
    static RectBox* Of(const Entity& object) { return static_cast<RectBox*>(object.Placement()); }
    static RectBox& Need(const Entity& object) {
        if (!object.Placement()) ThrowAbsent();
        return *Of(object);
    }
    static RectBox& On(Entity& object);
    RectBox* Parent() const;

    void Put(BoxPlace place);
    Vec2 AnchorMin() const { return anchorMin_; }
    Vec2 AnchorMax() const { return anchorMax_; }
    void SetAnchorMin(Vec2 anchor) { SetAnchors(anchor, anchorMax_); }
    void SetAnchorMax(Vec2 anchor) { SetAnchors(anchorMin_, anchor); }
    void SetAnchors(Vec2 min, Vec2 max);
    Vec2 Pivot() const { return pivot_; }  // the point of it that stands on its position, and about which it turns
    void SetPivot(Vec2 pivot);
    Vec2 AnchoredPosition() const { return position_; }  // of the pivot, from the same point between the anchors
    void SetAnchoredPosition(Vec2 position);
    Vec2 SizeDelta() const { return delta_; }  // what it is larger than the room between its anchors
    void SetSizeDelta(Vec2 delta);
    Vec2 OffsetMin() const { return position_ - delta_ * pivot_; }  // of its lower left corner from the lower anchor
    Vec2 OffsetMax() const { return position_ + delta_ * (Vec2(1) - pivot_); }
    void SetOffsets(Vec2 min, Vec2 max);
    void SetInsets(float left, float top, float right, float bottom) { SetOffsets({left, bottom}, {-right, -top}); }

    Vec2 Size() const;
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    void SetSize(Vec2 size);  // whatever the anchors are
    void SetWidth(float width) { SetSize({width, Size().y}); }
    void SetHeight(float height) { SetSize({Size().x, height}); }
    Rect Area() const;                         // around its pivot, which is (0, 0)
    std::array<Vec3, 4> WorldCorners() const;  // from the lower left, against the clock
    Rect WorldArea() const;                    // what encloses them
    Vec3 WorldCenter() const { return Owner().ToWorld({Area().Center(), 0}); }

    BoxParts parts;
    mutable std::array<BoxWish, 2> wishes;  // kept by layouts

private:
    Vec2 LocalPlace() const override;
    void SetLocalPlace(Vec2 place) override;
    IPlacement* AsPlacement() override { return this; }
    Vec2 AnchorPoint() const;
    void Changed() { Moved(Owner()); }
    // As written in data. They tell nothing, so that copies take what followed from them.
    BoxPlace NoPlace() const { return BoxPlace::Free; }
    std::optional<Vec4> NoInsets() const { return {}; }
    void SetInsetsInData(std::optional<Vec4> insets);
    std::optional<Vec2> NoVector() const { return {}; }
    void SetSizeInData(std::optional<Vec2> size);
    void SetPositionInData(std::optional<Vec2> position);
    Vec2 Given(Vec2 value, Vec2 now) const;

    Vec2 anchorMin_{0.5f}, anchorMax_{0.5f}, pivot_{0.5f}, position_{0}, delta_{100};
    DESCRIBED(RectBox, (NoPlace, Sets(&RectBox::Put), "at"), (AnchorMin, Sets(&RectBox::SetAnchorMin), "anchorMin"),
              (AnchorMax, Sets(&RectBox::SetAnchorMax), "anchorMax"), (Pivot, Sets(&RectBox::SetPivot), "pivot"),
              (AnchoredPosition, Sets(&RectBox::SetAnchoredPosition), "anchoredPosition"),
              (SizeDelta, Sets(&RectBox::SetSizeDelta), "sizeDelta"),
              (NoInsets, Sets(&RectBox::SetInsetsInData), "insets"), (NoVector, Sets(&RectBox::SetSizeInData), "size"),
              (NoVector, Sets(&RectBox::SetPositionInData), "position"))
};

}  // namespace engine

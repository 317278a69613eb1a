#pragma once
#include "engine/ui/RectBox.h"
#include "engine/ui/layout/Layouts.h"

namespace engine {

// Places the boxes below its object. Inactive ones and those that ask to be ignored do not count.
class LayoutGroup : public LayoutPart, public ILayoutSize {
public:
    Vec4 padding{0};                     // left, top, right, bottom
    BoxPlace align = BoxPlace::TopLeft;  // where they stand when there is room left

    void Arrange(int axis, bool anew) override;
    LayoutWish Wish(int axis) const override = 0;

protected:
    struct Slot {
        Ref<RectBox> box;
        float at = 0, size = 0;  // from the left, or from the top
        friend bool operator==(const Slot&, const Slot&) = default;
    };
    virtual void Divide(int axis, float room, std::vector<Slot>& slots) const = 0;  // one a child, boxes set

    std::vector<RectBox*> Boxes() const;
    float PaddingBefore(int axis) const { return axis == 0 ? padding.x : padding.y; }
    float Padding(int axis) const { return axis == 0 ? padding.x + padding.z : padding.y + padding.w; }
    float AlignOf(int axis) const;  // 0 at the left or top, 1 at the right or bottom
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(LayoutGroup, padding, align)

private:
    std::array<std::vector<Slot>, 2> slots_;  // as last applied
};

}  // namespace engine

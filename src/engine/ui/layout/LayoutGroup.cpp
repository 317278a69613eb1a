/*
 * Carries out what a derived group decides. Layouts calls Arrange for one axis at a time; it
 * collects the boxes that count, lets Divide fill in a slot for each, and writes the slots to the
 * children's anchors, sizes and positions. The result is kept in slots_, so that an unchanged one
 * is not applied again. While enabled, the group is also listed among the sizes of its own box, so
 * that its parent can ask for its wishes.
 */
#include "engine/ui/layout/LayoutGroup.h"

#include "engine/ui/layout/LayoutItem.h"

namespace engine {

void LayoutGroup::OnEnabled() {
    LayoutPart::OnEnabled();
    RectBox::Need(Owner()).parts.sizes.push_back(this);
    slots_ = {};
}
void LayoutGroup::OnDisabled() {
    if (RectBox* box = RectBox::Of(Owner())) std::erase(box->parts.sizes, static_cast<ILayoutSize*>(this));
    LayoutPart::OnDisabled();
}

std::vector<RectBox*> LayoutGroup::Boxes() const {
    std::vector<RectBox*> boxes;
    const Entity& e = Owner();
    boxes.reserve(e.ChildCount());
    for (std::size_t i = 0; i < e.ChildCount(); ++i) {
        const Entity& child = e.Child(i);
        RectBox* box = child.Active() ? RectBox::Of(child) : nullptr;
        if (box && !(box->parts.item && box->parts.item->ignored)) boxes.push_back(box);
    }
    return boxes;
}

float LayoutGroup::AlignOf(int axis) const {
    switch (align) {
        case BoxPlace::Top:
        case BoxPlace::Bottom: return axis == 0 ? 0.5f : align == BoxPlace::Bottom;
        case BoxPlace::Left:
        case BoxPlace::Right: return axis == 1 ? 0.5f : align == BoxPlace::Right;
        case BoxPlace::TopRight: return axis == 0;
        case BoxPlace::BottomLeft: return axis == 1;
        case BoxPlace::BottomRight: return 1;
        case BoxPlace::TopLeft: return 0;
        default: return 0.5f;
    }
}

void LayoutGroup::Arrange(int axis, bool anew) {
    thread_local std::vector<Slot> slots;
    slots.clear();
    for (RectBox* box : Boxes()) slots.push_back({box});
    const Vec2 size = RectBox::Need(Owner()).Size();
    Divide(axis, size[axis] - Padding(axis), slots);
    auto& last = slots_[static_cast<std::size_t>(axis)];
    // Equal slots leave the children alone, so what moved them by hand since then stays in force
    // until the division changes or anew is set.
    if (!anew && slots == last) return;
    last = slots;
    for (const Slot& slot : last) {
        RectBox& box = *slot.box;
        Vec2 min = box.AnchorMin(), max = box.AnchorMax(), delta = box.SizeDelta(), place = box.AnchoredPosition();
        const float pivot = box.Pivot()[axis], at = PaddingBefore(axis) + slot.at;
        BoxWish& known = box.wishes[static_cast<std::size_t>(axis)];
        // This has to come before given is overwritten, since OwnSize compares the present size
        // with the old one. A box of 80 stretched to 120 keeps own = 80; set to 150 by hand, it
        // gets own = 150.
        known.own = Layouts::OwnSize(box, axis);
        known.given = slot.size;
        min[axis] = max[axis] = static_cast<float>(axis);  // the upper left corner
        delta[axis] = slot.size;
        // The position is that of the pivot, and heights count upwards from the upper edge: at 10
        // with a height of 40 and a pivot of 0.5 the result is -10 - 20 = -30.
        place[axis] = axis == 0 ? at + slot.size * pivot : -at - slot.size * (1 - pivot);
        if (min != box.AnchorMin() || max != box.AnchorMax()) box.SetAnchors(min, max);
        box.SetSizeDelta(delta);
        box.SetAnchoredPosition(place);
    }
}

}  // namespace engine

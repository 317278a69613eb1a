#include "engine/ui/layout/AspectFitter.h"

#include "engine/ui/RectBox.h"

namespace engine {

void AspectFitter::Arrange(int axis, bool) {
    if (ratio <= 0) return;
    RectBox& box = RectBox::Need(Owner());
    if (mode == AspectMode::HeightFollows) {
        if (axis == 1) box.SetHeight(box.Width() / ratio);
    } else if (mode == AspectMode::WidthFollows) {
        if (axis == 0) box.SetWidth(box.Height() * ratio);
    } else if (const RectBox* above = box.Parent()) {
        const Vec2 room = above->Size();
        const bool byWidth = (room.x / ratio < room.y) == (mode == AspectMode::Inside);
        const Vec2 size = byWidth ? Vec2(room.x, room.x / ratio) : Vec2(room.y * ratio, room.y);
        if (box.AnchorMin() != Vec2(0) || box.AnchorMax() != Vec2(1)) box.SetAnchors({0, 0}, {1, 1});
        box.SetAnchoredPosition({0, 0});
        box.SetSize(size);
    }
}

}  // namespace engine

/*
 * Sets the size of its own box, one axis at a time, to the least or preferred length that Layouts
 * finds for it. Where nothing on the box has wishes, an image with a sprite supplies its native
 * size instead.
 */
#include "engine/ui/layout/SizeFitter.h"

#include "engine/ui/Image.h"

namespace engine {

void SizeFitter::Arrange(int axis, bool) {
    const Fit fit = axis == 0 ? width : height;
    if (fit == Fit::Off) return;
    RectBox& box = RectBox::Need(Owner());
    const LayoutWish wish = TheLayouts().WishOf(box, axis);
    float length = fit == Fit::Least ? wish.least : wish.preferred;
    if (box.parts.sizes.empty()) {
        const auto* image = Owner().Get<Image>();
        if (image && image->sprite) length = image->NativeSize()[axis];
    }
    if (axis == 0 && widest > 0) length = std::min(length, widest);
    Vec2 size = box.Size();
    if (std::abs(size[axis] - length) < 0.001f) return;
    size[axis] = length;
    box.SetSize(size);
}

}  // namespace engine

/*
 * Keeps a picture's proportions in one of two ways: Fill leaves the corners alone and narrows the
 * texture coordinates, while Fit leaves those alone and moves the corners.
 */
#include "game/ui/effects/VImage.h"

#include "engine/ui/Image.h"

namespace game {

void VImage::Change(std::vector<engine::Vertex>& corners, const engine::Graphic& of) const {
    const auto* image = dynamic_cast<const engine::Image*>(&of);
    if (!image || !image->sprite || image->mode != engine::SpriteMode::Simple || fillType == FillType::Strecth) return;
    const engine::Vec2 box = of.Box().Size(), picture = image->NativeSize(), align{alignX, alignY};
    if (box.x <= 0 || box.y <= 0 || picture.x <= 0 || picture.y <= 0) return;
    const engine::Vec2 scales = box / picture;
    if (fillType == FillType::Fill) {
        // The larger scale covers the box. A box of 200 by 100 and a picture of 100 by 100 give
        // scales 2 and 1, so the part is 1 by 0.5: all of the width, half of the height.
        const engine::Vec2 part =
            box / (picture * std::max(scales.x, scales.y));  // the part of the picture that is seen
        const engine::Rect uv = image->sprite->Uv();         // the sprite may be one of many in its texture
        const engine::Vec2 low{uv.x, uv.y}, size{uv.width, uv.height};
        for (engine::Vertex& v : corners) {
            // Goes from the texture to 0..1 within the sprite, shrinks to the part, shifts by the
            // align's share of the rest, and goes back. A part of 0.5 with align 1 turns 0..1 into
            // 0.5..1.
            v.uv = low + size * ((v.uv - low) / size * part + (engine::Vec2(1) - part) * align);
        }
    } else {
        // The smaller scale fits inside the box: the same example is drawn 100 by 100, and alignX
        // shares out the 100 units left over.
        const engine::Vec2 drawn = picture * std::min(scales.x, scales.y);
        const engine::Rect area = of.Box().Area();
        const engine::Vec2 low{area.x, area.y};
        for (engine::Vertex& v : corners) {
            const engine::Vec2 at = low + (box - drawn) * align + (engine::Vec2(v.at) - low) * drawn / box;
            v.at = {at, v.at.z};
        }
    }
}

}  // namespace game

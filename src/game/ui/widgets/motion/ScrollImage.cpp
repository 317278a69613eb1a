/*
 * OnFrame moves offsetPercent along and pauses between passes; Fill draws the sprite at that
 * place, cut off at the sides of the box.
 */
#include "game/ui/widgets/motion/ScrollImage.h"

#include "engine/draw/Sprite.h"

namespace game {

void ScrollImage::OnFrame() {
    const float seconds = engine::TheClock().delta;
    pause_ -= seconds;
    if (pause_ > 0) return;
    offsetPercent += speed * seconds;
    if (offsetPercent >= min && offsetPercent <= max) return;
    // Leaving by one end enters at the other, so a negative speed slides backwards, from max to
    // min.
    offsetPercent = offsetPercent > max ? min : max;
    pause_ = delayTime;
}

const engine::Texture* ScrollImage::Picture() const { return sprite ? sprite->GetTexture() : nullptr; }

void ScrollImage::Fill(std::vector<engine::Vertex>& corners) const {
    if (!sprite) return;
    const engine::Rect box = Box().Area(), uv = sprite->Uv();
    // The sprite keeps its proportions at the box's height: 50 by 100 in a box 40 high becomes 20
    // wide.
    const float width = box.height / sprite->Size().y * sprite->Size().x, start = box.x + box.width * offsetPercent;
    const float left = std::max(start, box.x), right = std::min(start + width, box.Right());
    if (left >= right) return;
    const auto add = [&](float x, float y, float v) {
        // The texture is cut in the same proportion as the shape, so a half-hidden picture isn't
        // squeezed.
        corners.push_back({{x, y, 0}, {uv.x + uv.width * (x - start) / width, v}, color});
    };
    add(left, box.y, uv.y);
    add(right, box.y, uv.y);
    add(right, box.Top(), uv.Top());
    add(left, box.Top(), uv.Top());
}

}  // namespace game

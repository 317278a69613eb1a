#include "game/ui/images/UIGradient.h"

#include "engine/motion/TweenValue.h"

namespace game {

void UIGradient::Paint(const std::array<engine::Color, 4>& shown) {
    corners = shown;
    SetEnabled(true);
}

void UIGradient::Change(std::vector<engine::Vertex>& vertices, const engine::Graphic& of) const {
    const engine::Rect box = of.Box().Area();
    if (box.width <= 0 || box.height <= 0) return;
    for (engine::Vertex& v : vertices) {
        const float x = (v.at.x - box.x) / box.width, y = (v.at.y - box.y) / box.height;
        const engine::Color tint =
            engine::Mix(engine::Mix(corners[3], corners[2], x), engine::Mix(corners[0], corners[1], x), y);
        v.color = tint * engine::Color{v.color.r / 255.0f, v.color.g / 255.0f, v.color.b / 255.0f, v.color.a / 255.0f};
    }
}

}  // namespace game

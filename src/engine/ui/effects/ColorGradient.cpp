#include "engine/ui/effects/ColorGradient.h"

namespace engine {

void ColorGradient::Change(std::vector<Vertex>& corners, const Graphic& of) const {
    const Rect box = of.Box().Area();
    const float length = std::abs(way.x) * box.width + std::abs(way.y) * box.height;
    if (length <= 0) return;
    const Vec2 middle = box.Center();
    const auto by = [](std::uint8_t own, float part) {
        return static_cast<std::uint8_t>(static_cast<float>(own) * std::clamp(part, 0.0f, 1.0f) + 0.5f);
    };
    for (Vertex& v : corners) {
        const float t = std::clamp(glm::dot(Vec2(v.at) - middle, way) / length + 0.5f, 0.0f, 1.0f);
        v.color.r = by(v.color.r, glm::mix(from.r, to.r, t));
        v.color.g = by(v.color.g, glm::mix(from.g, to.g, t));
        v.color.b = by(v.color.b, glm::mix(from.b, to.b, t));
        v.color.a = by(v.color.a, glm::mix(from.a, to.a, t));
    }
}

}  // namespace engine

#include "engine/ui/effects/Shadow.h"

namespace engine {

void Shadow::Change(std::vector<Vertex>& corners, const Graphic&) const {
    static constexpr Vec2 kAround[] = {{1, 0},  {0.7071f, 0.7071f},   {0, 1},  {-0.7071f, 0.7071f},
                                       {-1, 0}, {-0.7071f, -0.7071f}, {0, -1}, {0.7071f, -0.7071f}};
    const std::size_t copies = width > 0 ? std::size(kAround) : 1;
    const std::vector<Vertex> shape = std::exchange(corners, {});
    corners.reserve(shape.size() * (copies + 1));
    const Tint tint(color);
    for (std::size_t i = 0; i < copies; ++i) {
        const Vec2 by = width > 0 ? offset + kAround[i] * width : offset;
        for (Vertex v : shape) {
            v.at += Vec3(by, 0);
            const int alpha = v.color.a * tint.a / 255;
            v.color = tint;
            v.color.a = static_cast<std::uint8_t>(alpha);
            corners.push_back(v);
        }
    }
    corners.insert(corners.end(), shape.begin(), shape.end());
}

}  // namespace engine

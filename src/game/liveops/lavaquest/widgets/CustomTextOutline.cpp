#include "game/liveops/lavaquest/widgets/CustomTextOutline.h"

namespace game {

void CustomTextOutline::Change(std::vector<engine::Vertex>& corners, const engine::Graphic&) const {
    constexpr std::array<engine::Vec2, 8> kSides{
        {{0, 1}, {0, -1}, {1, 0}, {-1, 0}, {1, 1}, {-1, 1}, {1, -1}, {-1, -1}}};
    const std::vector<engine::Vertex> text = std::exchange(corners, {});
    corners.reserve(text.size() * (kSides.size() + 1));
    for (const engine::Vec2 side : kSides) {
        for (engine::Vertex corner : text) {
            corner.at += engine::Vec3(side * outlineSize, 0);
            corner.color = outlineColor;
            corners.push_back(corner);
        }
    }
    corners.insert(corners.end(), text.begin(), text.end());
}

}  // namespace game

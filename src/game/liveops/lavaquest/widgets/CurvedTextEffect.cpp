#include "game/liveops/lavaquest/widgets/CurvedTextEffect.h"

namespace game {

void CurvedTextEffect::Change(std::vector<engine::Vertex>& corners, const engine::Graphic&) const {
    if (corners.empty()) return;
    const auto [least, most] = std::ranges::minmax_element(corners, {}, [](const auto& corner) { return corner.at.x; });
    const float left = least->at.x, width = most->at.x - left;
    if (width <= 0) return;  // nothing to bend
    for (engine::Vertex& corner : corners) {
        const float angle = glm::radians(maxAngle * ((corner.at.x - left) / width - 0.5f));
        corner.at.x = radius * std::sin(angle);
        corner.at.y += radius * std::cos(angle) - radius;
    }
}

}  // namespace game

/*
 * Colours each corner by its place between the lowest and the highest corner in the list, so one
 * gradient spans the whole graphic and not each letter or quad.
 */
#include "game/ui/effects/GradientTextEffect.h"

namespace game {

engine::Color GradientTextEffect::MultiLerp(const std::vector<engine::Color>& colors, float t) {
    // Needs at least one colour, as the size less one would wrap around for none. With three
    // colours, t = 0.75 gives place 1.5, halfway from the second to the third.
    const float place = static_cast<float>(colors.size() - 1) * std::clamp(t, 0.0f, 1.0f);
    // At t = 1 the place is the last colour itself, and the cap keeps its neighbour inside the
    // list.
    const auto from = static_cast<std::size_t>(place), to = std::min(from + 1, colors.size() - 1);
    const float part = place - static_cast<float>(from);
    const engine::Color &a = colors[from], &b = colors[to];
    return {glm::mix(a.r, b.r, part), glm::mix(a.g, b.g, part), glm::mix(a.b, b.b, part), glm::mix(a.a, b.a, part)};
}

void GradientTextEffect::Change(std::vector<engine::Vertex>& corners, const engine::Graphic& /*of*/) const {
    if (colors.size() < 2 || corners.empty()) return;
    const int axis = gradientType == GradientType::Vertical ? 1 : 0;
    const auto along = [axis](const engine::Vertex& v) { return v.at[axis]; };
    const auto [lowest, highest] = std::ranges::minmax_element(corners, {}, along);
    const float low = along(*lowest), high = along(*highest);
    for (engine::Vertex& corner : corners) {
        // Corners that all lie at one place would divide by zero, so they get the first colour.
        corner.color = MultiLerp(colors, high > low ? (along(corner) - low) / (high - low) : 0);
    }
}

}  // namespace game

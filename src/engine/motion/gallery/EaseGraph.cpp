/*
 * Draws an ease curve inside the box as a row of four-cornered pieces, and while enabled moves a
 * light along the same curve in an endless sequence, which OnDisabled stops.
 */
#include "engine/motion/gallery/EaseGraph.h"

namespace engine {

Vec2 EaseGraph::At(float time, float value) const {
    const Rect area = Box().Area();
    return {area.x + area.width * time, area.y + area.height * value};
}

void EaseGraph::OnEnabled() {
    Graphic::OnEnabled();
    if (!light) return;
    run_ = Sequence();
    // X runs evenly while y follows the ease over the same time, so together they trace the curve.
    run_.Append(MoveLocalXTo(*light, At(1, 0).x, seconds).From(At(0, 0).x).SetEase(Ease::Linear));
    run_.Join(MoveLocalYTo(*light, At(0, 1).y, seconds).From(At(0, 0).y).SetEase(ease));
    run_.Wait(0.5).SetLoops(-1).SetTarget(*this);
}
void EaseGraph::OnDisabled() {
    run_.Kill();
    Graphic::OnDisabled();
}

void EaseGraph::Fill(std::vector<Vertex>& corners) const {
    constexpr int kSteps = 60;
    const auto along = [this](int i) {
        const float t = static_cast<float>(i) / kSteps;
        return At(t, Eased(ease, t));
    };
    // Half the width, at a right angle to the way between the neighbouring points. Pieces that
    // meet share these corners, so no gap opens at a bend. The lower bound prevents a division by
    // zero.
    const auto side = [&](int i) {  // of the line there
        const Vec2 way = along(std::min(i + 1, kSteps)) - along(std::max(i - 1, 0));
        return Vec2(-way.y, way.x) * (width / 2 / std::max(glm::length(way), 0.001f));
    };
    for (int i = 0; i < kSteps; ++i) {
        const auto put = [&](int at, float sign) {
            const float t = static_cast<float>(at) / kSteps;
            const Color c = Mix(color, endColor, t);
            corners.push_back({Vec3(along(at) + side(at) * sign, 0), Vec2(0), c});
        };
        put(i, -1), put(i + 1, -1), put(i + 1, 1), put(i, 1);
    }
}

}  // namespace engine

#include "engine/draw/LineRenderer.h"

#include "engine/draw/material/Material.h"
#include "engine/scene/Entity.h"

namespace engine {

constexpr float kLongestCorner = 3;   // of a sharp bend, in widths
constexpr float kSoftness = 0.0046f;  // half a pixel on the phone: edges that are not straight up would show steps

std::vector<Vertex> LineRenderer::Edges() const {
    std::vector<Vec3> way;
    for (const Vec3 p : points) {
        const Vec3 at = inWorld ? p : Owner().ToWorld(p);
        if (way.empty() || Vec2(at) != Vec2(way.back())) way.push_back(at);
    }
    if (closed && way.size() > 2) {
        if (Vec2(way.front()) == Vec2(way.back())) way.pop_back();
        way.push_back(way.front());
    }
    if (way.size() < 2) return {};
    const std::size_t last = way.size() - 1;
    const auto side = [&](std::size_t from) {  // to the left of a stretch
        const Vec2 along = glm::normalize(Vec2(way[from + 1] - way[from]));
        return Vec2(-along.y, along.x);
    };
    float length = 0;
    for (std::size_t i = 0; i < last; ++i) length += glm::distance(way[i], way[i + 1]);

    std::vector<Vertex> edges;
    float passed = 0;
    for (std::size_t i = 0; i <= last; ++i) {
        if (i > 0) passed += glm::distance(way[i - 1], way[i]);
        const bool loops = closed && last > 2;
        const Vec2 before = i > 0 ? side(i - 1) : loops ? side(last - 1) : side(0);
        const Vec2 after = i < last ? side(i) : loops ? side(0) : side(last - 1);
        Vec2 out = before + after;  // the corner of both edges
        const float square = glm::dot(out, out);
        out = square < 4 / (kLongestCorner * kLongestCorner) ? before : out * (2 / square);
        const float t = passed / length, half = glm::mix(startWidth, endWidth, t) / 2;
        const auto mix = [t](float a, float b) { return a + (b - a) * t; };
        const Color color{mix(startColor.r, endColor.r), mix(startColor.g, endColor.g), mix(startColor.b, endColor.b),
                          mix(startColor.a, endColor.a)};
        const float inner = std::max(0.0f, half - kSoftness);
        edges.push_back({way[i] + Vec3(out * (half + kSoftness), 0), {t, 1}, color.WithAlpha(0)});
        edges.push_back({way[i] + Vec3(out * inner, 0), {t, 1}, color});
        edges.push_back({way[i] - Vec3(out * inner, 0), {t, 0}, color});
        edges.push_back({way[i] - Vec3(out * (half + kSoftness), 0), {t, 0}, color.WithAlpha(0)});
    }
    return edges;
}

Bounds LineRenderer::WorldBounds() const {
    const auto edges = Edges();
    if (edges.empty()) return {Owner().Position(), Vec3(0)};
    Vec3 low = edges[0].at, high = low;
    for (const Vertex& v : edges) {
        low = glm::min(low, v.at);
        high = glm::max(high, v.at);
    }
    return {(low + high) * 0.5f, (high - low) * 0.5f};
}

void LineRenderer::Draw(DrawList& list) const {
    const auto edges = Edges();
    std::vector<std::uint32_t> triangles;
    for (std::uint32_t i = 0; i + 7 < edges.size(); i += 4) {
        for (std::uint32_t k = i; k < i + 3; ++k) triangles.insert(triangles.end(), {k, k + 1, k + 5, k, k + 5, k + 4});
    }
    list.Triangles(PaintFor(material ? material->picture.Get() : nullptr), edges, triangles);
}

}  // namespace engine

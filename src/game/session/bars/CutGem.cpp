#include "game/session/bars/CutGem.h"

#include <numeric>

#include "engine/motion/TweenValue.h"

namespace game {

using engine::Vec3;

engine::Bounds CutGem::WorldBounds() const {
    float reach = depth;
    for (const engine::Vec2 corner : outline) reach = std::max(reach, glm::length(corner));
    return {Owner().Position(), Vec3(glm::distance(Owner().Position(), Owner().ToWorld(Vec3(reach))))};
}

void CutGem::Draw(engine::DrawList& list) const {
    using Facet = std::array<Vec3, 3>;
    std::vector<Facet> facets;
    const Vec3 front = Owner().ToWorld({0, 0, -depth}), back = Owner().ToWorld({0, 0, depth});
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Vec3 from = Owner().ToWorld({outline[i], 0}),
                   to = Owner().ToWorld({outline[(i + 1) % outline.size()], 0});
        facets.push_back({from, to, front});
        facets.push_back({to, from, back});
    }
    std::ranges::sort(facets, std::greater(), [](const Facet& f) { return f[0].z + f[1].z + f[2].z; });

    const Vec3 towardsLight = glm::normalize(Vec3(-0.45f, -0.8f, -0.4f));
    std::vector<engine::Vertex> corners;
    for (const Facet& facet : facets) {
        const Vec3 normal = glm::cross(facet[1] - facet[0], facet[2] - facet[0]);
        if (normal.z >= 0) continue;  // looks away
        const float lit = glm::dot(glm::normalize(normal), towardsLight);
        const engine::Color color = engine::Mix(body, lit < 0 ? shade : light, std::abs(lit));
        for (const Vec3 corner : facet) corners.push_back({.at = corner, .color = color});
    }
    std::vector<std::uint32_t> indices(corners.size());
    std::iota(indices.begin(), indices.end(), 0u);
    list.Triangles(PaintFor(nullptr), corners, indices);
}

}  // namespace game

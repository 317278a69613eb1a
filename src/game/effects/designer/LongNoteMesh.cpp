/*
 * Turns points in the owner's space into a strip of quads with two vertices to a row, from the tip
 * of the lower cap to that of the upper. New points come from the marks or from UpdatePoints,
 * which sorts them and rebuilds the whole mesh. Covers tests against those same vertices, so
 * rounding and caps count as part of the note.
 */
#include "game/effects/designer/LongNoteMesh.h"

#include "engine/draw/Mesh.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/material/Material.h"

namespace game {

using engine::Vec2;

using engine::Vec3;

namespace {

// Points that coincide give a zero vector, where normalizing would divide by zero.
Vec3 DirectionOf(Vec3 way) { return glm::length(way) > 0.00001f ? glm::normalize(way) : Vec3(0); }

}  // namespace

void LongNoteMesh::OnCreated() {
    auto& renderer = Owner().GetOrAdd<engine::MeshRenderer>();
    renderer.mesh = mesh_ = &engine::Mesh::Make("long note");
    if (noteMaterial) renderer.material = noteMaterial;
    if (slicedTexture) renderer.OwnMaterial().picture = slicedTexture;
    // Comes after the mesh is made, since UpdatePoints generates nothing without one.
    ReloadPointsFromChildren();
}

void LongNoteMesh::OnDestroyed() {
    if (mesh_) mesh_->Destroy();
}

void LongNoteMesh::ReloadPointsFromChildren() {
    if (!listOfPositions) return;
    Points marks;
    listOfPositions->Visit(engine::Inactive::Skip, [&](const engine::Entity& mark) {
        // The list object itself is no mark, so it is left out of the points.
        if (&mark != listOfPositions.Get()) marks.push_back(Owner().ToLocal(mark.Position()));
    });
    UpdatePoints(std::move(marks));
}

void LongNoteMesh::UpdatePoints(Points list) {
    if (list.size() < 2) return;
    points = std::move(list);
    // Points of equal height keep the order in which they were given, so a level stretch keeps its
    // direction.
    std::ranges::stable_sort(points, {}, [](Vec3 point) { return point.y; });
    if (mesh_) GenerateMesh();
}

// Puts a quadratic curve in place of each inner point, with the corner as its control point; the
// two ends stay. With radius 0.2, the corner (0, 1) between (0, 0) and (1, 1) is curved from (0,
// 0.8) to (0.2, 1), passing (0.05, 0.95) halfway.
LongNoteMesh::Points LongNoteMesh::ApplyRoundedCorners(const Points& line, float radius, int segments) {
    if (line.size() < 3) return line;
    segments = std::max(segments, 1);
    Points rounded{line.front()};
    for (std::size_t i = 1; i + 1 < line.size(); ++i) {
        const Vec3 corner = line[i], in = corner - line[i - 1], out = line[i + 1] - corner;
        // Half of either stretch at most, so the curves of neighbouring corners can meet but not
        // overlap.
        const float reach = std::min({glm::length(in) / 2, glm::length(out) / 2, radius});
        const Vec3 start = corner - DirectionOf(in) * reach, end = corner + DirectionOf(out) * reach;
        for (int step = 0; step <= segments; ++step) {
            const float t = static_cast<float>(step) / static_cast<float>(segments);
            rounded.push_back(glm::mix(glm::mix(start, corner, t), glm::mix(corner, end, t), t));
        }
    }
    rounded.push_back(line.back());
    return rounded;
}

void LongNoteMesh::GenerateMesh() {
    const Points line = ApplyRoundedCorners(points, cornerRadius, cornerSegments);
    const auto capStep = [this](Vec3 way) {
        return (FixedEndCapRotation ? Vec3(0, 1, 0) : DirectionOf(way)) * endCapsHeight;
    };
    const Vec3 down = -capStep(line[1] - line[0]), up = capStep(line.back() - line[line.size() - 2]);
    // Rows are level however the ribbon slants, and Covers relies on this when it adds noteWidth
    // to the left edge.
    const Vec3 half{noteWidth / 2, 0, 0};
    const auto addRow = [&](Vec3 middle, float v) {
        // c is the index of the new row's left vertex. The first row has none below it to join;
        // the second, with c at 2, adds the triangles 0, 2, 1 and 1, 2, 3.
        if (const auto c = static_cast<std::uint32_t>(mesh_->vertices.size())) {
            mesh_->triangles.insert(mesh_->triangles.end(), {c - 2, c, c - 1, c - 1, c, c + 1});
        }
        mesh_->vertices.insert(mesh_->vertices.end(), {middle - half, middle + half});
        mesh_->uv.insert(mesh_->uv.end(), {Vec2(0, v), Vec2(1, v)});
    };
    mesh_->Clear();
    addRow(line.front() + 2.0f * down, 0);
    addRow(line.front() + down, 0.25f);
    // The points share one texture row, so cutting or lengthening the note does not stretch the
    // picture; the rest of it is spread over the caps.
    for (const Vec3 point : line) addRow(point, 0.5f);
    addRow(line.back() + up, 0.75f);
    addRow(line.back() + 2.0f * up, 1);
}

bool LongNoteMesh::Covers(Vec2 world) const {
    const Vec3 at = Owner().ToLocal({world, 0});
    for (std::size_t row = 0; mesh_ && row + 2 < mesh_->vertices.size(); row += 2) {
        const Vec3 lower = mesh_->vertices[row], upper = mesh_->vertices[row + 2];
        // Pairs of rows that are level or run downwards are passed over, which also keeps the
        // division below from being by zero.
        if (at.y < lower.y || at.y > upper.y || lower.y >= upper.y) continue;
        // If the left edge goes from (0, 0) to (1, 2), it is at 0.25 for a height of 0.5, and a
        // width of 0.3 covers x from 0.25 to 0.55.
        const float left = std::lerp(lower.x, upper.x, (at.y - lower.y) / (upper.y - lower.y));
        if (at.x >= left && at.x <= left + noteWidth) return true;
    }
    return false;
}

}  // namespace game

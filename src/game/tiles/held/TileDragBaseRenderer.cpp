#include "game/tiles/held/TileDragBaseRenderer.h"

#include "engine/draw/Mesh.h"

namespace game {

void TileDragBaseRenderer::SetSize(float width, float height) {
    _noteWidth = width;
    _height = height;
}

void TileDragBaseRenderer::SetHoldHeight(float height) { SetHeights(_height, height); }

void TileDragBaseRenderer::GenerateShrinkingMesh(float newHeight) {
    Fill(MainMesh(), _noteWidth, newHeight);
    if (engine::Mesh* stroke = StrokeMesh()) Fill(*stroke, _noteWidth + _strokeWidth, newHeight);
}

void TileDragBaseRenderer::Fill(engine::Mesh& mesh, float width, float visibleHeight) {
    constexpr float kNothing = 0.01f;
    mesh.Clear();
    rows_.clear();
    if (visibleHeight > kNothing && _height > 0) AddRows(rows_, width, std::max(0.0f, _height - visibleHeight));
    if (rows_.size() < 2) return;
    for (const Row& row : rows_) {
        const float v = row.along / _height;
        mesh.vertices.insert(mesh.vertices.end(), {row.left, row.right});
        mesh.uv.insert(mesh.uv.end(), {Vec2(0, v), Vec2(1, v)});
    }
    for (std::uint32_t p = 0; p + 3 < mesh.vertices.size(); p += 2) {
        mesh.triangles.insert(mesh.triangles.end(), {p, p + 2, p + 1, p + 1, p + 2, p + 3});
    }
}

}  // namespace game

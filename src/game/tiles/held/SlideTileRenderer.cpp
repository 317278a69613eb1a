#include "game/tiles/held/SlideTileRenderer.h"

#include "engine/draw/Mesh.h"

namespace game {

void SlideTileRenderer::InitWithPoints(std::vector<Vec3> points, Vec2 size) {
    allPoints_ = std::move(points);
    size_ = size;
}

void SlideTileRenderer::Init(Vec3 start, Vec3 end, Vec2 size, float segmentLength) {
    if (segmentLength <= 0) return InitWithPoints({}, size);
    const int strokes = static_cast<int>(std::ceil(size.y / segmentLength));
    std::vector<Vec3> points;
    for (int i = 0; i <= strokes; ++i) {
        points.emplace_back(i % 2 ? end.x : start.x, start.y + segmentLength * static_cast<float>(i), 0);
    }
    const float whole = segmentLength * static_cast<float>(strokes - 1);
    if (roundSegment && size.y - whole < segmentLength / 4) size.y = whole;
    InitWithPoints(std::move(points), size);
}

void SlideTileRenderer::ShrinkOnto(Vec3 point) {
    for (Vec3& one : allPoints_) {
        if (one.y < point.y) one = point;
    }
    Build(false);
}

void SlideTileRenderer::Build(bool filled) {
    const auto end = std::ranges::find_if(allPoints_, [this](Vec3 point) { return point.y >= size_.y; });
    lineMesh.points.assign(allPoints_.begin(), end == allPoints_.end() ? end : end + 1);
    lineMesh.limitY = size_.y;
    lineMesh.scaleWidth = scaleWidth;
    fullFilled_ = filled;
    shouldBuild_ = lineMesh.points.size() > 1;
    Show(shouldBuild_);
}

void SlideTileRenderer::OnLateFrame() {
    StripRenderer::OnLateFrame();
    DoBuild();
}

void SlideTileRenderer::DoBuild() {
    if (!std::exchange(shouldBuild_, false)) return;
    SetHeights(size_.y, 0);
    if (engine::Mesh* stroke = StrokeMesh()) Fill(*stroke, size_.x + _strokeWidth);
    Fill(MainMesh(), size_.x);
    OnBuildCompleted();
}

void SlideTileRenderer::Fill(engine::Mesh& mesh, float width) {
    lineMesh.width = width;
    if (fullFilled_) lineMesh.Build2(mesh);
    else lineMesh.Build(mesh);
}

const std::vector<engine::Vec3>& SlideTileRenderer::Vertices() const { return MainMesh().vertices; }

}  // namespace game

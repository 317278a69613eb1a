#include "game/tiles/held/SlideTileRenderer.h"

#include "engine/draw/Mesh.h"

namespace game {

void SlideTileRenderer::InitWithPoints(std::vector<Vec3> points, Vec2 size, float scaleWidth) {
    allPoints_ = std::move(points);
    size_ = size;
    lineMesh.scaleWidth = scaleWidth;
    SetHeights(size.y, 0);
    Build();
}

void SlideTileRenderer::ShrinkOnto(Vec3 point) {
    for (Vec3& one : allPoints_) {
        if (one.y < point.y) one = point;
    }
    Build();
}

void SlideTileRenderer::Build() {
    const auto end = std::find_if(allPoints_.begin(), allPoints_.end(), [this](Vec3 p) { return p.y >= size_.y; });
    lineMesh.points.assign(allPoints_.begin(), end == allPoints_.end() ? end : end + 1);
    lineMesh.limitY = size_.y;
    shouldBuild_ = lineMesh.points.size() > 1;
    Show(shouldBuild_);
}

void SlideTileRenderer::OnLateFrame() {
    StripRenderer::OnLateFrame();
    DoBuild();
}

void SlideTileRenderer::DoBuild() {
    if (!std::exchange(shouldBuild_, false)) return;
    if (engine::Mesh* stroke = StrokeMesh()) {
        lineMesh.width = size_.x + _strokeWidth;
        lineMesh.Build(*stroke);
    }
    lineMesh.width = size_.x;
    lineMesh.Build(MainMesh());
    OnBuildCompleted();
}

const std::vector<engine::Vec3>& SlideTileRenderer::Vertices() const { return MainMesh().vertices; }

}  // namespace game

#pragma once
#include "game/tiles/held/LineMesh.h"
#include "game/tiles/held/StripRenderer.h"

namespace game {

// The ribbon of a slide. However often it is changed in a frame, it is made anew once, at its end.
class SlideTileRenderer : public StripRenderer {
public:
    engine::Event<> OnBuildCompleted;
    LineMesh lineMesh;
    float scaleWidth = 1;
    bool roundSegment = false;  // a zig-zag goes without a last stroke that is only just begun

    // Its way: along points, or to and fro between two places. `size` is its width, and how far it goes.
    void InitWithPoints(std::vector<Vec3> points, Vec2 size);
    void Init(Vec3 start, Vec3 end, Vec2 size, float segmentLength);
    void ShrinkOnto(Vec3 point);  // what was below is now there
    void Build(bool filled);
    void DoBuild();  // what is still to be made, now

    float Length() const { return size_.y; }
    const std::vector<Vec3>& Vertices() const;  // the left and the right one of each point
    DESCRIBED(SlideTileRenderer, lineMesh, scaleWidth, roundSegment)

protected:
    void OnLateFrame() override;
    std::string MeshName(bool) const override { return "line_mesh"; }
    bool Dissolves() const override { return true; }

private:
    void Fill(engine::Mesh& mesh, float width);
    std::vector<Vec3> allPoints_;
    Vec2 size_{1};
    bool shouldBuild_ = false, fullFilled_ = false;
};

}  // namespace game

#pragma once
#include "game/tiles/held/LineMesh.h"
#include "game/tiles/held/StripRenderer.h"

namespace game {

// The ribbon of a slide. However often it is changed in a frame, it is made anew once, at its end.
class SlideTileRenderer : public StripRenderer {
public:
    engine::Event<> OnBuildCompleted;
    LineMesh lineMesh;

    void InitWithPoints(std::vector<Vec3> points, Vec2 size, float scaleWidth);  // size: its width, and how far it goes
    void ShrinkOnto(Vec3 point);                                                 // what was below is now there
    void Build();
    void DoBuild();  // what is still to be made, now

    const std::vector<Vec3>& Vertices() const;  // the left and the right one of each point
    DESCRIBED(SlideTileRenderer, lineMesh)

protected:
    void OnLateFrame() override;

private:
    std::vector<Vec3> allPoints_;
    Vec2 size_{1};
    bool shouldBuild_ = false;
};

}  // namespace game

#pragma once
#include "engine/base/math/Math.h"
#include "engine/base/types/Type.h"

namespace engine {
class Mesh;
}

namespace game {

// A ribbon along a line that rises; it is cut level everywhere.
struct LineMesh {
    using Vec3 = engine::Vec3;

    std::vector<Vec3> points;                // of the line, from below
    std::vector<engine::Color> pointColors;  // of each; white without any
    bool repeat = false;                     // begins with the first colour again after the last one
    float alpha = 1;                         // of all of them
    float width = 10, scaleWidth = 1;
    float limitY = 0;                       // where the ribbon ends at the latest; 0: with its line
    float offsetY = 0, uvOffsetY = 0;       // length of an end that does not stretch, and where its picture begins
    float limitTopY = 0, limitBottomY = 0;  // by which the limited line is shorter

    void Build(engine::Mesh& mesh);
    void Build2(engine::Mesh& mesh);  // filled: without an end, and its colours repeat
    void SetAlpha(float to, engine::Mesh& mesh);
    engine::Color GetColorByIndex(std::size_t index) const;
    static std::optional<float> XAt(const std::vector<Vec3>& line, float y);  // none above its end

    // --- built with it
    std::vector<Vec3> meshPoints, limitedPoints;  // the line as drawn, and without its ends
    Vec3 endPosition{0};

    DESCRIBED(LineMesh, pointColors, repeat, offsetY, uvOffsetY, limitTopY, limitBottomY)

private:
    Vec3 PointAt(std::size_t index, bool& isCut);
    void AddEnd(engine::Mesh& mesh) const;
    void CalcLimitedPoints();
};

// An upright rectangle around the origin. Unused in the game.
struct RectMesh {
    float w = 10, h = 10;
    void Build(engine::Mesh& mesh) const;
    DESCRIBED(RectMesh, w, h)
};

}  // namespace game

/*
 * Holds the control points of the curves that notes follow, four for each lane, and hands out a
 * path by its index.
 */
#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Asset.h"

namespace game::vellotap {

// A winding way, for either lane.
struct BezierPath {
    engine::Vec3 p0Left{0}, p1Left{0}, p2Left{0}, p3Left{0}, p0Right{0}, p1Right{0}, p2Right{0}, p3Right{0};
    DESCRIBED(BezierPath, p0Left, p1Left, p2Left, p3Left, p0Right, p1Right, p2Right, p3Right)
};

// All winding ways, by BezierType.
class BezierPathManager final : public engine::Asset {
public:
    std::vector<BezierPath> bezierPaths;
    // The pointer leads into bezierPaths and is void once that vector grows or is replaced; an
    // index outside it gives null.
    const BezierPath* GetBezierPath(int index) const {
        return index >= 0 && index < static_cast<int>(bezierPaths.size())
                   ? &bezierPaths[static_cast<std::size_t>(index)]
                   : nullptr;
    }
    DESCRIBED(BezierPathManager, bezierPaths)
};

}  // namespace game::vellotap

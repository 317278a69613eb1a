#pragma once
#include <span>

#include "engine/base/math/Math.h"

namespace game::vellotap {

// Four points of a cubic curve.
struct BezierCurve {
    engine::Vec3 p0{0}, p1{0}, p2{0}, p3{0};
    engine::Vec3 At(float t) const {
        const float u = 1 - t;
        return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
    }
};

struct BezierCalc {
    static engine::Vec3 Evaluate(engine::Vec3 a, engine::Vec3 b, engine::Vec3 c, engine::Vec3 d, float t) {
        return BezierCurve{a, b, c, d}.At(t);
    }
    static float ArcLengthToT(const BezierCurve& curve, float tEnd, int steps);  // length of the curve up to tEnd
    static float TotalLength(const BezierCurve& curve, int steps) { return ArcLengthToT(curve, 1, steps); }
    static float CalcTimeToPerfectZone(const BezierCurve& curve, float tHit, float moveSpeed, int steps) {
        return ArcLengthToT(curve, tHit, steps) / std::max(moveSpeed, 0.0001f);
    }
    // Where it crosses the height `hitY`, nearest to `laneX`. False when it never does; then where it is nearest to
    // that point.
    static bool TryFindTHit(const BezierCurve& curve, float hitY, float laneX, float& tHit, int samples,
                            int refineIters);
    static float FindTClosest(const BezierCurve& curve, engine::Vec3 target, int coarse);
};

// A table of how far a curve has come at each of its parameters, so that something can move along it evenly.
struct BezierArcLUT {
    std::vector<float> tLut, sLut;
    float totalLen = 0;
    static BezierArcLUT Build(const BezierCurve& curve, int samples);
    static float ArcLenToT(float s, std::span<const float> tLut, std::span<const float> sLut);
    float ToT(float s) const { return ArcLenToT(s, tLut, sLut); }
};

}  // namespace game::vellotap

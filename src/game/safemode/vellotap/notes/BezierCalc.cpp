/*
 * Measures cubic curves by joining samples of them with straight chords. Build stores the length
 * reached at evenly spaced parameters, and ArcLenToT reads that table backwards, from a length to
 * a parameter. TryFindTHit looks for the crossing of a height and falls back on FindTClosest when
 * it finds none.
 */
#include "game/safemode/vellotap/notes/BezierCalc.h"

#include <glm/geometric.hpp>

namespace game::vellotap {

using engine::Vec3;

BezierArcLUT BezierArcLUT::Build(const BezierCurve& curve, int samples) {
    const int n = std::max(samples, 4);
    BezierArcLUT table;
    table.tLut.assign(static_cast<std::size_t>(n) + 1, 0);
    table.sLut = table.tLut;
    Vec3 before = curve.At(0);
    for (std::size_t i = 1; i < table.tLut.size(); ++i) {
        const float t = static_cast<float>(i) / static_cast<float>(n);
        const Vec3 point = curve.At(t);
        table.totalLen += glm::distance(point, before);
        table.tLut[i] = t;
        table.sLut[i] = table.totalLen;
        before = point;
    }
    return table;
}

// Needs both tables filled, of one size and with at least two entries; Build makes five or more.
// With lengths 0, 1, 3, 6, 10 at t 0, 0.25, 0.5, 0.75, 1, a length of 2 lies halfway between
// entries 1 and 2 and gives 0.25 + 0.25 * 0.5 = 0.375.
float BezierArcLUT::ArcLenToT(float s, std::span<const float> tLut, std::span<const float> sLut) {
    s = std::clamp(s, 0.0f, sLut.back());
    const auto found = static_cast<std::size_t>(std::ranges::lower_bound(sLut, s) - sLut.begin());
    // At least 1, since a length of 0 finds entry 0, which has no entry before it.
    const std::size_t i = std::clamp<std::size_t>(found, 1, sLut.size() - 1);
    const float ds = sLut[i] - sLut[i - 1];
    const float u = ds > 0.000001f ? std::clamp((s - sLut[i - 1]) / ds, 0.0f, 1.0f) : 0;
    return tLut[i - 1] + (tLut[i] - tLut[i - 1]) * u;
}

float BezierCalc::ArcLengthToT(const BezierCurve& curve, float tEnd, int steps) {
    tEnd = std::clamp(tEnd, 0.0f, 1.0f);
    const int m = std::max(steps, 2);
    float length = 0;
    Vec3 before = curve.At(0);
    for (int i = 1; i <= m; ++i) {
        const Vec3 point = curve.At(tEnd * static_cast<float>(i) / static_cast<float>(m));
        length += glm::distance(point, before);
        before = point;
    }
    return length;
}

bool BezierCalc::TryFindTHit(const BezierCurve& curve, float hitY, float laneX, float& tHit, int samples,
                             int refineIters) {
    const auto above = [&](float t) { return curve.At(t).y - hitY; };
    const auto sign = [](float v) { return v >= 0; };
    float best = std::numeric_limits<float>::max(), before = above(0), tBefore = 0;
    bool found = false;
    for (int i = 1; i <= samples; ++i) {
        const float t = static_cast<float>(i) / static_cast<float>(samples), now = above(t);
        // A change of sign brackets a crossing, which is then halved: with 20 samples and 5 rounds
        // the bracket shrinks from 0.05 to 0.05 / 32, about 0.0016. Two crossings within one step
        // show no change of sign, so the samples must be dense enough for the curve.
        if (before == 0 || sign(before) != sign(now)) {
            float lo = tBefore, hi = t, mid = (lo + hi) / 2, side = before;
            for (int n = 0; n < refineIters; ++n, mid = (lo + hi) / 2) {
                const float at = above(mid);
                if (sign(at) == sign(side)) lo = mid, side = at;
                else hi = mid;
            }
            const float error = std::abs(curve.At(mid).x - laneX);
            if (error < best) best = error, tHit = mid, found = true;
        }
        tBefore = t;
        before = now;
    }
    if (!found) tHit = FindTClosest(curve, {laneX, hitY, 0}, 200);
    tHit = std::clamp(tHit, 0.0f, 1.0f);
    return found;
}

float BezierCalc::FindTClosest(const BezierCurve& curve, Vec3 target, int coarse) {
    float best = std::numeric_limits<float>::max(), result = 0;
    for (int i = 0; i <= coarse; ++i) {
        const float t = coarse == 0 ? 0 : static_cast<float>(i) / static_cast<float>(coarse);
        const Vec3 away = curve.At(t) - target;
        // The square of the distance is enough to compare, and saves the root.
        const float distance = glm::dot(away, away);
        if (distance < best) best = distance, result = t;
    }
    return result;
}

}  // namespace game::vellotap

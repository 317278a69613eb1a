#pragma once
#include "engine/base/math/Math.h"

namespace engine {

// An area of the plane: all that is within `radius` of its outline or inside of it. One point with a radius is a
// circle, two are a capsule, three and more a polygon, which may be concave.
struct Outline {
    std::vector<Vec2> points;
    float radius = 0;

    Rect Box() const;
    bool Contains(Vec2 point) const;
};

bool Overlap(const Outline& a, const Outline& b);

struct OutlineHit {
    float distance = 0;
    Vec2 normal{0};  // away from the shape; zero when the ray begins inside
};
std::optional<OutlineHit> HitByRay(const Outline& shape, Vec2 from, Vec2 direction, float length);

// The shortest way that brings a out of b; zero when they do not overlap.
Vec2 WayOut(const Outline& a, const Outline& b);

// The same area as polygons without dents, which is what WayOut needs.
std::vector<Outline> WithoutDents(const Outline& shape);

}  // namespace engine

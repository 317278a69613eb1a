/*
 * Answers geometric questions about outlines, which are points, segments or closed polygons
 * thickened by a radius. GapOfOutlines finds the smallest gap between bare edges, and the radii
 * are added afterwards as a reach. Overlap joins that with inside tests, WayOut turns an overlap
 * into the shortest push, and HitByRay tests edges and corners widened by the radius. WayOut
 * supposes shapes without dents, so others must first go through WithoutDents.
 */
#include "engine/space/Outline.h"

namespace engine {
namespace {

float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }
float SquareOf(Vec2 v) { return glm::dot(v, v); }

struct Segment {
    Vec2 from, to;
};
// A segment counts its one edge once, not there and back. A single point has one edge from itself
// to itself. Callers turn away empty outlines first, since Edge would index into nothing.
std::size_t EdgeCount(const Outline& shape) { return shape.points.size() < 3 ? 1 : shape.points.size(); }
Segment Edge(const Outline& shape, std::size_t i) {
    return {shape.points[i], shape.points[(i + 1) % shape.points.size()]};
}

Vec2 Nearest(const Segment& s, Vec2 p) {
    const Vec2 along = s.to - s.from;
    const float square = SquareOf(along);
    // The clamp keeps the answer between the two ends. A single point's edge has no length and
    // would divide by zero.
    return square == 0 ? s.from : s.from + along * std::clamp(glm::dot(p - s.from, along) / square, 0.0f, 1.0f);
}
bool Cross(const Segment& a, const Segment& b) {
    const Vec2 u = a.to - a.from, v = b.to - b.from;
    // Segments that merely touch give a product of 0 and do not count as crossing; Gap still finds
    // 0 for them through their ends.
    return Cross(u, b.from - a.from) * Cross(u, b.to - a.from) < 0 &&
           Cross(v, a.from - b.from) * Cross(v, a.to - b.from) < 0;
}
// From b's nearest point to a's.
Vec2 Gap(const Segment& a, const Segment& b) {
    if (Cross(a, b)) return Vec2(0);
    // Where two segments do not cross, an end of one of them is part of the nearest pair, so four
    // candidates are enough.
    const Vec2 gaps[] = {a.from - Nearest(b, a.from), a.to - Nearest(b, a.to), Nearest(a, b.from) - b.from,
                         Nearest(a, b.to) - b.to};
    return *std::min_element(std::begin(gaps), std::end(gaps),
                             [](Vec2 x, Vec2 y) { return SquareOf(x) < SquareOf(y); });
}
Vec2 GapOfOutlines(const Outline& a, const Outline& b) {
    // The square of this start value overflows to infinity, so the first finite gap replaces it.
    Vec2 smallest(std::numeric_limits<float>::max(), 0);
    for (std::size_t i = 0; i < EdgeCount(a); ++i) {
        for (std::size_t j = 0; j < EdgeCount(b); ++j) {
            const Vec2 gap = Gap(Edge(a, i), Edge(b, j));
            if (glm::dot(gap, gap) < glm::dot(smallest, smallest)) smallest = gap;
        }
    }
    return smallest;
}

bool IsInsideOutline(const Outline& shape, Vec2 p) {  // by counting the edges to its right
    if (shape.points.size() < 3) return false;
    bool inside = false;
    for (std::size_t i = 0; i < shape.points.size(); ++i) {
        const auto [a, b] = Edge(shape, i);
        // Counting one end of an edge but not the other keeps a corner at the height of p from
        // being counted twice. It also drops level edges, which would divide by zero.
        if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (b.x - a.x) * (p.y - a.y) / (b.y - a.y)) inside = !inside;
    }
    return inside;
}
bool OutlinesMeet(const Outline& a, const Outline& b) {
    // Comparing squares saves the root. An outline lying wholly within another is not found here,
    // which is why Overlap tests for that too.
    const float reach = a.radius + b.radius;
    return SquareOf(GapOfOutlines(a, b)) <= reach * reach;
}

std::optional<OutlineHit> HitCircle(Vec2 center, float radius, Vec2 from, Vec2 direction) {
    const Vec2 d = from - center;
    // The direction must have length 1, or the quadratic would need another factor. From (0, 0)
    // along (1, 0) to a circle of radius 1 at (5, 0), b is -5, root is 1 and the distance 4.
    const float b = glm::dot(d, direction), root = b * b - SquareOf(d) + radius * radius;
    const float distance = -b - std::sqrt(std::max(root, 0.0f));
    // A negative distance means that the circle lies behind the start or around it.
    if (root < 0 || distance < 0) return {};
    return OutlineHit{distance, (d + direction * distance) / radius};
}
std::optional<OutlineHit> HitSegment(const Segment& s, Vec2 from, Vec2 direction) {
    const Vec2 along = s.to - s.from;
    const float turn = Cross(direction, along);
    // The ray runs parallel to the segment, and the divisions below need a turn.
    if (turn == 0) return {};
    const float distance = Cross(s.from - from, along) / turn, at = Cross(s.from - from, direction) / turn;
    if (distance < 0 || at < 0 || at > 1) return {};
    const Vec2 side = glm::normalize(Vec2(along.y, -along.x));
    // The normal is turned to face the ray, whichever way the segment runs.
    return OutlineHit{distance, glm::dot(side, direction) > 0 ? -side : side};
}

// How far a must move along an axis to leave b.
float DepthAlong(Vec2 axis, const Outline& a, const Outline& b) {
    float least = std::numeric_limits<float>::max(), most = std::numeric_limits<float>::lowest();
    for (const Vec2 p : a.points) least = std::min(least, glm::dot(p, axis));
    for (const Vec2 p : b.points) most = std::max(most, glm::dot(p, axis));
    // If a spans 0 to 2 and b spans 1 to 4, a must move 4 along the axis but only 1 against it,
    // which is why WayOut tries both directions.
    return most - least;
}

float Area(const std::vector<Vec2>& points) {  // twice; positive when they run counter-clockwise
    float area = 0;
    for (std::size_t i = 0; i < points.size(); ++i) area += Cross(points[i], points[(i + 1) % points.size()]);
    return area;
}

}  // namespace

Rect Outline::Box() const {
    if (points.empty()) return {};
    Vec2 least = points[0], most = points[0];
    for (const Vec2 p : points) {
        least = glm::min(least, p);
        most = glm::max(most, p);
    }
    return {least.x - radius, least.y - radius, most.x - least.x + 2 * radius, most.y - least.y + 2 * radius};
}

bool Outline::Contains(Vec2 point) const {
    if (points.empty()) return false;
    // The inside test covers a polygon's interior; the edges then add the rim that the radius
    // makes.
    if (IsInsideOutline(*this, point)) return true;
    if (radius == 0) return false;
    for (std::size_t i = 0; i < EdgeCount(*this); ++i) {
        if (SquareOf(point - Nearest(Edge(*this, i), point)) <= radius * radius) return true;
    }
    return false;
}

bool Overlap(const Outline& a, const Outline& b) {
    if (a.points.empty() || b.points.empty()) return false;
    // When the edges stay apart, one outline lies wholly inside or wholly outside the other, so
    // one point of each decides.
    return OutlinesMeet(a, b) || IsInsideOutline(a, b.points[0]) || IsInsideOutline(b, a.points[0]);
}

std::optional<OutlineHit> HitByRay(const Outline& shape, Vec2 from, Vec2 direction, float length) {
    // A ray that starts inside gets a default hit at once, so the tests below can suppose a start
    // outside.
    if (shape.Contains(from)) return OutlineHit{};
    std::optional<OutlineHit> nearest;
    const auto take = [&](const std::optional<OutlineHit>& hit) {
        if (hit && hit->distance <= length && (!nearest || hit->distance < nearest->distance)) nearest = hit;
    };
    // A lone point has no edge with a direction; its circle below is all there is to hit.
    const std::size_t edges = shape.points.size() < 2 ? 0 : EdgeCount(shape);
    for (std::size_t i = 0; i < edges; ++i) {
        const Segment edge = Edge(shape, i);
        if (shape.radius == 0) {
            take(HitSegment(edge, from, direction));
            continue;
        }
        // The rounded border is made of lines shifted to both sides of each edge and circles
        // around the corners. Shifted lines that fall inside the shape do no harm: a ray from
        // outside meets the border first, and the nearest hit is kept.
        const Vec2 along = glm::normalize(edge.to - edge.from), side = Vec2(along.y, -along.x) * shape.radius;
        take(HitSegment({edge.from + side, edge.to + side}, from, direction));
        take(HitSegment({edge.from - side, edge.to - side}, from, direction));
    }
    if (shape.radius > 0) {
        for (const Vec2 p : shape.points) take(HitCircle(p, shape.radius, from, direction));
    }
    return nearest;
}

Vec2 WayOut(const Outline& a, const Outline& b) {
    if (!Overlap(a, b)) return Vec2(0);
    const float reach = a.radius + b.radius;
    const Vec2 gap = GapOfOutlines(a, b);
    const float distance = glm::length(gap);
    const bool apart = distance > 0 && !IsInsideOutline(a, b.points[0]) && !IsInsideOutline(b, a.points[0]);
    // The gap points from b to a. With a reach of 1 and a distance of 0.8 the factor is 0.25,
    // which moves a by the missing 0.2.
    if (apart) return gap * ((reach - distance) / distance);  // they touch by their rounded edges alone

    float least = std::numeric_limits<float>::max();
    Vec2 way(0);
    // Shapes without dents can be parted most cheaply along a normal of one of their edges, so the
    // least depth among these is the way out.
    for (const Outline* shape : {&a, &b}) {
        for (std::size_t i = 0; i < EdgeCount(*shape); ++i) {
            const auto [from, to] = Edge(*shape, i);
            // A single point's edge would normalise to no number at all.
            if (from == to) continue;
            const Vec2 side = glm::normalize(Vec2(to.y - from.y, from.x - to.x));
            for (const Vec2 axis : {side, -side}) {
                const float depth = DepthAlong(axis, a, b) + reach;
                if (depth >= least) continue;
                least = depth;
                way = axis * depth;
            }
        }
    }
    return way;
}

std::vector<Outline> WithoutDents(const Outline& shape) {
    std::vector<Vec2> left = shape.points;
    // The sign test in bulges holds for counter-clockwise corners.
    if (Area(left) < 0) std::reverse(left.begin(), left.end());
    const auto corner = [&](std::size_t i) {
        return std::array{left[(i + left.size() - 1) % left.size()], left[i], left[(i + 1) % left.size()]};
    };
    const auto bulges = [&](std::size_t i) {
        const auto [a, b, c] = corner(i);
        return Cross(b - a, c - b) >= 0;
    };
    std::vector<Outline> pieces;
    // Each pass cuts off one ear, a bulging corner whose triangle holds no other corner. From (0,
    // 0), (4, 0), (1, 1), (0, 4) the corner at (4, 0) goes first, because (1, 1) lies within the
    // triangle at (0, 0); two triangles result.
    while (left.size() > 3) {
        std::size_t dents = 0, ear = left.size();
        for (std::size_t i = 0; i < left.size(); ++i) {
            if (!bulges(i)) {
                ++dents;
                continue;
            }
            // The first ear is kept, while the loop goes on counting dents.
            if (ear != left.size()) continue;
            const auto [a, b, c] = corner(i);
            const Outline triangle{{a, b, c}};
            const bool free = std::none_of(left.begin(), left.end(),
                                           [&](Vec2 p) { return p != a && p != b && p != c && triangle.Contains(p); });
            if (free) ear = i;
        }
        if (dents == 0 || ear == left.size()) break;  // all round, or an outline that crosses itself
        const auto [a, b, c] = corner(ear);
        pieces.push_back({{a, b, c}, shape.radius});
        left.erase(left.begin() + static_cast<std::ptrdiff_t>(ear));
    }
    // What remains becomes the last piece, so the result has at least one; an outline without
    // dents comes back whole.
    pieces.push_back({std::move(left), shape.radius});
    return pieces;
}

}  // namespace engine

#pragma once
#include "engine/base/math/Math.h"
#include "engine/base/math/Random.h"

namespace engine {

enum class EmitterKind : std::uint8_t {
    Point,
    Circle,  // from anywhere in it, away from its middle
    Ring,    // from its line, away from its middle
    Box,     // from anywhere in it, all the same way
    Frame    // from its edge, outwards
};
DESCRIBED_ENUM(EmitterKind, Point, Circle, Ring, Box, Frame)

// Where particles begin, and in which direction. A speed below 0 leads the other way: inwards.
struct ParticleShape {
    EmitterKind kind = EmitterKind::Point;
    float radius = 1;
    Vec2 size{1};        // of boxes and frames
    float towards = 90;  // degrees; 0 is to the right, 90 up
    float spread = 360;  // all directions that are taken; also the part of a circle or ring
    Vec2 offset{0};
    bool even = false;  // those of a burst take their directions in turn, all as far apart

    struct Start {
        Vec2 at, way;
    };
    Start Draw(Random& chance, float turn) const;  // 0..1: its place in the burst
    DESCRIBED(ParticleShape, kind, radius, size, towards, spread, offset, even)
};

}  // namespace engine

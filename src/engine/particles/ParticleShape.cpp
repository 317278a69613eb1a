/*
 * Picks a random start and direction for a particle, relative to its emitter.
 */
#include "engine/particles/ParticleShape.h"

namespace engine {

ParticleShape::Start ParticleShape::Draw(Random& chance, float turn) const {
    // Towards 90 with a spread of 360, a turn of 0.25 gives 90 - 90 = 0 degrees, to the right.
    const float angle = glm::radians(towards + spread * ((even ? turn : chance.Float()) - 0.5f));
    Start start{offset, {std::cos(angle), std::sin(angle)}};
    switch (kind) {
        case EmitterKind::Point: break;
        // Without the root, the particles would crowd in the middle.
        case EmitterKind::Circle: start.at += start.way * radius * std::sqrt(chance.Float()); break;
        case EmitterKind::Ring: start.at += start.way * radius; break;
        case EmitterKind::Box: start.at += size * Vec2(chance.Float() - 0.5f, chance.Float() - 0.5f); break;
        case EmitterKind::Frame: {
            // One number runs along a flat edge and then an upright one, so longer edges get more.
            // With a size of 4 by 2, 5 is the middle of an upright edge.
            const float along = chance.Float(0, size.x + size.y), side = chance.Chance(0.5f) ? 1.0f : -1.0f;
            const bool isFlat = along < size.x;  // on the upper or lower edge
            start.way = isFlat ? Vec2(0, side) : Vec2(side, 0);
            start.at += isFlat ? Vec2(along - size.x / 2, side * size.y / 2)
                               : Vec2(side * size.x / 2, along - size.x - size.y / 2);
            break;
        }
    }
    return start;
}

}  // namespace engine

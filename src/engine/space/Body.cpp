/*
 * Moves a body by one fixed step and pushes it out of solid colliders. Move applies gravity,
 * splits the way into smaller steps and calls LeaveSolids after each one. LeaveSolids shifts the
 * object and changes the velocity, so the following steps already go on with the new velocity.
 */
#include "engine/space/Body.h"

#include "engine/space/Collider.h"
#include "engine/space/Space.h"
#include "engine/time/Clock.h"

namespace engine {
namespace {
constexpr float kSkin = 0.005f;  // what stands on something keeps touching it by this much
}

void Body::OnEnabled() { TheSpace().bodies_.push_back(this); }
void Body::OnDisabled() { std::erase(TheSpace().bodies_, this); }

void Body::Move() {
    if (still) return;
    const float seconds = TheClock().fixedStep;
    velocity += TheSpace().gravity * (gravityScale * seconds);
    // Cleared once for the whole move, since LeaveSolids only adds to it: touching ground in one
    // step is enough.
    rests_ = false;

    float thinnest = std::numeric_limits<float>::max();
    for (const Collider* own : Owner().GetAllBelow<Collider>()) {
        thinnest = std::min({thinnest, own->Box().width, own->Box().height});
    }
    // In steps that cannot jump over anything as thick as the body itself.
    const float way = glm::length(velocity) * seconds;
    // A body 1 thick that moves 3 takes 6 steps of half its thickness. kSkin keeps the divisor
    // above zero, and the cap of 32 bounds the work at high speeds.
    const int steps = std::clamp(static_cast<int>(std::ceil(2 * way / std::max(thinnest, kSkin))), 1, 32);
    for (int i = 0; i < steps; ++i) {
        Owner().SetPosition(Owner().Position() + Vec3(velocity * (seconds / static_cast<float>(steps)), 0));
        LeaveSolids();
    }
}

void Body::LeaveSolids() {
    for (const Collider* own : Owner().GetAllBelow<Collider>()) {
        if (&own->Owner() != &Owner() && !own->solid) continue;  // it only senses what comes near
        for (const Collider* other : TheSpace().Touching(*own)) {
            if (!other->solid || other->Owner().GetAbove<Body>() == this) continue;
            // WayOut needs shapes without dents, so the other outline is taken piece by piece.
            for (const Outline& piece : WithoutDents(other->World())) {
                const Vec2 way = WayOut(own->World(), piece);
                const float depth = glm::length(way);
                if (depth <= kSkin) continue;
                const Vec2 normal = way / depth;
                Owner().SetPosition(Owner().Position() + Vec3(normal * (depth - kSkin), 0));
                const float speed = glm::dot(velocity, normal);
                // Only motion into the surface is changed: at a speed of -4 along the normal, a
                // bounce of 0.5 leaves +2 and a bounce of 0 leaves none.
                if (speed < 0) velocity -= normal * speed * (1 + bounce);
                // A normal that points even partly against gravity counts as ground, so slopes do
                // too.
                rests_ |= glm::dot(normal, TheSpace().gravity) < 0;
            }
        }
    }
}

}  // namespace engine

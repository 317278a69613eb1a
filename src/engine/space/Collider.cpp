/*
 * Registers colliders with the space while they are enabled and places their outlines in the world
 * on demand.
 */
#include "engine/space/Collider.h"

#include "engine/space/Space.h"

namespace engine {

void Collider::OnEnabled() { TheSpace().Add(*this); }
void Collider::OnDisabled() { TheSpace().Remove(*this); }

void Collider::Place() const {
    placed_ = Local();
    const Mat4& place = Owner().WorldMatrix();
    // The offset is added first, so it turns and scales with the object.
    for (Vec2& p : placed_.points) p = Vec2(place * Vec4(p + offset_, 0, 1));
    // A radius cannot stretch unevenly, so the larger scale wins: 2 by 3 turns 0.5 into 1.5.
    if (placed_.radius != 0) { placed_.radius *= std::max(glm::length(Vec2(place[0])), glm::length(Vec2(place[1]))); }
    box_ = placed_.Box();
    seen_ = Owner().Moved();
}

}  // namespace engine

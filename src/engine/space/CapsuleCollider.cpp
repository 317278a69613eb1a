/*
 * Gives a capsule as a segment thickened by a radius.
 */
#include "engine/space/CapsuleCollider.h"

namespace engine {

Outline CapsuleCollider::Local() const {
    const float radius = std::min(size_.x, size_.y) * 0.5f;
    // Size 1 by 2 gives radius 0.5 and ends at y -0.5 and 0.5.
    const Vec2 end = size_ * 0.5f - radius;
    return {{-end, end}, radius};
}

}  // namespace engine

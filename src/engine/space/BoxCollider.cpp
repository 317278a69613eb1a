/*
 * Gives a box as its four corners, counter-clockwise around the origin.
 */
#include "engine/space/BoxCollider.h"

namespace engine {

Outline BoxCollider::Local() const {
    const Vec2 half = size_ * 0.5f;
    return {{-half, {half.x, -half.y}, half, {-half.x, half.y}}};
}

}  // namespace engine

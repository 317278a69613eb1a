/*
 * Gives a circle as one point with a radius.
 */
#include "engine/space/CircleCollider.h"

namespace engine {

Outline CircleCollider::Local() const { return {{Vec2(0)}, radius_}; }

}  // namespace engine

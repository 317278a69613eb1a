#include "engine/space/PolygonCollider.h"

namespace engine {

Outline PolygonCollider::Local() const { return {points_}; }

}  // namespace engine

#pragma once
#include "engine/base/math/Math.h"

namespace game {

// Of length 1, or none between places that are one.
inline engine::Vec3 Direction(engine::Vec3 from, engine::Vec3 to) {
    const float length = glm::distance(from, to);
    return length > 1e-5f ? (to - from) / length : engine::Vec3(0);
}

}  // namespace game

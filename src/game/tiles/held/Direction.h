#pragma once
#include "engine/base/math/Math.h"

namespace game {

// The direction from one place to another, of length 1; 0 when they are the same.
inline engine::Vec3 Direction(engine::Vec3 from, engine::Vec3 to) {
    const float length = glm::distance(from, to);
    return length > 1e-5f ? (to - from) / length : engine::Vec3(0);
}

}  // namespace game

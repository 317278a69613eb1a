#pragma once
#include "engine/motion/PictureTweens.h"

namespace game {

inline constexpr float kHitAlpha = 0.2f;  // of a tile that was hit

// A tile shows that it was missed.
engine::Tween BlinkThreeTimes(engine::SpriteRenderer& sprite);

}  // namespace game

#pragma once
#include "engine/motion/PictureTweens.h"

namespace game {

// A tile shows that it cost the round.
void BlinkThreeTimes(engine::SpriteRenderer& sprite);

}  // namespace game

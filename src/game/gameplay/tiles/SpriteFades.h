#pragma once
#include "engine/motion/TweenValue.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

engine::TweenOf<float> FadeTo(engine::SpriteRenderer& sprite, float alpha, double seconds);

// A tile shows that it cost the round.
void BlinkThreeTimes(engine::SpriteRenderer& sprite);

}  // namespace game

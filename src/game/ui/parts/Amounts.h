#pragma once
#include "engine/motion/TweenValue.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// A balance as players read it: 12,375.
void ShowAmount(engine::Label& label, int amount);
engine::TweenOf<int> CountAmount(engine::Label& label, int from, int to, double seconds);

}  // namespace game

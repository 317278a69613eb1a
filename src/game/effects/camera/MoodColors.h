#pragma once

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

// The hue and saturation of each background's average, at another value and blended towards white.
std::vector<engine::Color> MoodColors(const std::vector<engine::Ref<engine::Sprite>>& backgrounds, float value,
                                      float whiteness);

}  // namespace game

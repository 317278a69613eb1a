#include "engine/base/math/Noise.h"

#include "engine/base/Prelude.h"
#include "engine/base/math/Random.h"

namespace engine {
namespace {

const std::array<std::uint8_t, 256>& Order() {
    static const auto order = [] {
        std::array<std::uint8_t, 256> numbers{};
        for (std::size_t i = 0; i < numbers.size(); ++i) numbers[i] = static_cast<std::uint8_t>(i);
        Random(1).Shuffle(numbers);
        return numbers;
    }();
    return order;
}

// How steeply the noise rises from one corner of the grid towards a point beside it.
float Slope(int cornerX, int cornerY, float dx, float dy) {
    static constexpr float d = 0.70710678f;
    static constexpr float ways[8][2] = {{1, 0}, {d, d}, {0, 1}, {-d, d}, {-1, 0}, {-d, -d}, {0, -1}, {d, -d}};
    const auto& order = Order();
    const float* way = ways[order[(order[cornerX & 255] + cornerY) & 255] & 7];
    return way[0] * dx + way[1] * dy;
}
float Eased(float t) { return t * t * t * (t * (t * 6 - 15) + 10); }

}  // namespace

float Noise(float x, float y) {
    const float left = std::floor(x), low = std::floor(y);
    const int cx = static_cast<int>(left), cy = static_cast<int>(low);
    const float dx = x - left, dy = y - low;
    const float below = std::lerp(Slope(cx, cy, dx, dy), Slope(cx + 1, cy, dx - 1, dy), Eased(dx));
    const float above = std::lerp(Slope(cx, cy + 1, dx, dy - 1), Slope(cx + 1, cy + 1, dx - 1, dy - 1), Eased(dx));
    return std::clamp(0.5f + std::lerp(below, above, Eased(dy)) * 0.70710678f, 0.0f, 1.0f);
}

}  // namespace engine

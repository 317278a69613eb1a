#include "game/liveops/lavaquest/widgets/AnimatedWaveGradientText.h"

#include <numbers>

#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"

namespace game {

void AnimatedWaveGradientText::Change(std::vector<engine::Vertex>& corners, const engine::Graphic&) const {
    if (corners.empty()) return;
    const auto [least, most] = std::ranges::minmax_element(corners, {}, [](const auto& corner) { return corner.at.x; });
    const float left = least->at.x, width = std::max(most->at.x - left, 1.0f);
    const auto now = static_cast<float>(engine::TheClock().unscaledTime);
    for (engine::Vertex& corner : corners) {
        const float x = corner.at.x;
        corner.at.y += waveAmplitude * std::sin(x * waveFrequency + now * waveSpeed);
        const float turn = (x - left) / width * gradientFrequency * 2 * std::numbers::pi_v<float>;
        const float part = std::sin(now * gradientSpeed + turn) * 0.5f + 0.5f;
        corner.color = engine::Mix(colorA, colorB, std::clamp(part, 0.0f, 1.0f));
    }
}

}  // namespace game

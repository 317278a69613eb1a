/*
 * Turns each background sprite into one tint: its average colour, brought to the given value and
 * mixed towards white by the given share.
 */
#include "game/effects/camera/MoodColors.h"

#include "engine/draw/Sprite.h"
#include "engine/motion/TweenValue.h"
#include "game/kit/media/Texture2DExtensions.h"

namespace game {

using engine::Color;

std::vector<Color> MoodColors(const std::vector<engine::Ref<engine::Sprite>>& backgrounds, float value,
                              float whiteness) {
    constexpr int SAMPLE_TEXTURE_SIZE = 4;
    std::vector<Color> colors;
    for (const auto& background : backgrounds) {
        // Added before the check, so that indices match the backgrounds; a missing one keeps the
        // default colour.
        Color& color = colors.emplace_back();
        if (!background || !background->GetTexture()) continue;
        const Color average = Texture2DExtensions::SampleColor(
            *background->GetTexture(), glm::ivec2(SAMPLE_TEXTURE_SIZE), ColorSampleType::Average);
        // With value 0.7 and whiteness 0.3, the strongest channel ends at 0.7 * 0.7 + 0.3 = 0.79.
        color = engine::Mix(WithValue(average, value), Color{}, whiteness);
    }
    return colors;
}

}  // namespace game

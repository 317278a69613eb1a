/*
 * Works out each letter's colour from the unscaled time since the start alone, so nothing is
 * stored per letter and a restart only has to move the start.
 */
#include "game/ui/effects/TextCharFadeIn.h"

#include "engine/time/Clock.h"

namespace game {

void TextCharFadeIn::ResetAnimation() { startTime_ = engine::TheClock().unscaledTime; }
void TextCharFadeIn::OnEnabled() {
    GraphicEffect::OnEnabled();
    ResetAnimation();
}

void TextCharFadeIn::Change(std::vector<engine::Vertex>& corners, const engine::Graphic& /*of*/) const {
    constexpr std::size_t kCorners = 4;  // of a letter
    const auto elapsed = static_cast<float>(engine::TheClock().unscaledTime - startTime_);
    for (std::size_t i = 0; i < corners.size(); ++i) {
        // Corners come in fours: 8 to 11 belong to letter 2, which begins after 0.1 seconds at a
        // delay of 0.05.
        const float begins = charDelay * static_cast<float>(i / kCorners);
        // Without a duration there is nothing to divide by, so a letter switches from hidden to
        // shown when its turn comes.
        const float part = fadeDuration > 0 ? std::clamp((elapsed - begins) / fadeDuration, 0.0f, 1.0f)
                                            : (elapsed >= begins ? 1.0f : 0.0f);
        // The corner's own alpha, a byte, is kept as a factor, so a half transparent text stays
        // so; the alphas of startColor and targetColor play no part.
        const float alpha = static_cast<float>(corners[i].color.a) / 255;
        corners[i].color =
            engine::Color{glm::mix(startColor.r, targetColor.r, part), glm::mix(startColor.g, targetColor.g, part),
                          glm::mix(startColor.b, targetColor.b, part), alpha * part};
    }
}

}  // namespace game

/*
 * Shows the previous phase's picture on blurEffect as a backdrop and fades the new picture in
 * above it. When the fade completes, the backdrop is hidden and only the new picture stays active.
 * Derived themes can call OnChangeBGPhase with a length of their own.
 */
#include "game/themes/variants/ThemePhaseSprites.h"

#include "engine/motion/PictureTweens.h"

namespace game {

void ThemePhaseSprites::OnEnabled() {
    if (blurEffect) blurEffect->Owner().SetActive(false);
    StarTheme::OnEnabled();
}

void ThemePhaseSprites::OnPhase(int phase) {
    if (phase == 1 || phase == 2) OnChangeBGPhase(phase, 3);
}

engine::Tween ThemePhaseSprites::OnChangeBGPhase(int phase, float seconds) {
    if (effectsPhase.empty()) return {};
    const auto pictureOf = [this](int index) -> engine::SpriteRenderer& {
        // The index is held within the list: of three pictures, -1 gives entry 0 and 5 gives entry
        // 2. The list must not be empty, or size() - 1 would wrap around.
        return *effectsPhase[std::min(static_cast<std::size_t>(std::max(index, 0)), effectsPhase.size() - 1)];
    };
    if (blurEffect) {
        blurEffect->sprite = pictureOf(phase - 1).sprite;
        blurEffect->SetEnabled(true);
        blurEffect->Owner().SetActive(true);
    }
    engine::SpriteRenderer& next = pictureOf(phase);
    // Made transparent before it is activated, so it can't appear at full strength before the
    // fade.
    next.color = {1, 1, 1, 0};
    next.Owner().SetActive(true);
    return engine::FadeTo(next, 1, seconds).OnComplete({*this, [this, phase] { onFadeComplete(phase); }});
}

void ThemePhaseSprites::onFadeComplete(int phase) const {
    if (blurEffect) blurEffect->Owner().SetActive(false);
    for (int i = 0; const auto& picture : effectsPhase) picture->Owner().SetActive(i++ == phase);
}

}  // namespace game

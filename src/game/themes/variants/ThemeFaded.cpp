/*
 * For phases 1 and 2 this sets the background's state at once and fades the veils to nothing over
 * two seconds. When the fade ends, only the decoration whose index equals the phase stays active.
 */
#include "game/themes/variants/ThemeFaded.h"

#include "engine/motion/PictureTweens.h"
#include "engine/motion/Tween.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {

void ThemeFaded::OnEnabled() {
    for (const auto& veil : blurEffect) veil->SetEnabled(false);
    StarTheme::OnEnabled();
}

void ThemeFaded::OnPhase(int phase) {
    constexpr float FADE_DURATION = 2;
    if (phase != 1 && phase != 2) return;
    if (bgVS) bgVS->SetStateWithoutTransition(phase);
    engine::Tween last;
    for (const auto& veil : blurEffect) {
        veil->SetEnabled(true);
        last = engine::FadeTo(*veil, 0, FADE_DURATION);
    }
    // All fades last equally long, so the last one started speaks for the rest. Without veils the
    // tween stays inactive.
    if (last.Active()) last.OnComplete({*this, [this, phase] { OnActiveEffect(phase); }});
}

void ThemeFaded::OnActiveEffect(int phase) const {
    // Null entries count too, so phase 2 means the third place in the list.
    for (int i = 0; const auto& effect : effectsPhase) SetActiveIfNotNull(effect, i++ == phase);
}

}  // namespace game

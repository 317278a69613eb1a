/*
 * A change of background puts the old picture on an overlay, switches the picture beneath, and
 * fades the overlay out before the new mood's decoration replaces the others. Star phases only add
 * decorations. ThemeJapan changes just that last part.
 */
#include "game/themes/variants/ThemeJapan.h"

#include "engine/motion/PictureTweens.h"
#include "engine/motion/Tween.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {

void CrossfadeTheme::OnEnabled() {
    SetEnabledIfNotNull(_blurRender, false);
    ThemeController::OnEnabled();
}

void CrossfadeTheme::ChangeBgMainSprite(int idx) {
    // Taken before the base call, which may replace the picture.
    const engine::Ref<engine::Sprite> previous = bgSprite ? bgSprite->sprite : nullptr;
    ThemeController::ChangeBgMainSprite(idx);
    const auto done = [this, idx] {
        SetEnabledIfNotNull(_blurRender, false);
        OnlyEffect(idx);
    };
    // With no overlay or no old picture there is nothing to dissolve, so the decoration switches
    // at once.
    if (!_blurRender || !previous) return done();
    // A fade still running would drive the same alpha as the new one.
    engine::TheTweens().Kill(*_blurRender);
    _blurRender->SetEnabled(true);
    _blurRender->sprite = previous;
    // An earlier fade left the overlay transparent, so its colour has to be reset before it can
    // cover anything.
    _blurRender->color = {};
    engine::FadeTo(*_blurRender, 0, FADE_DURATION).SetEase(engine::Ease::Linear).OnComplete({*this, done});
}

void CrossfadeTheme::ShowEffect(int id) const {
    if (id >= 0 && id < std::ssize(_effectsPhase))
        SetActiveIfNotNull(_effectsPhase[static_cast<std::size_t>(id)], true);
}

void CrossfadeTheme::OnlyEffect(int id) const {
    for (int i = 0; const auto& effect : _effectsPhase) SetActiveIfNotNull(effect, i++ == id);
}

void CrossfadeTheme::OnChangeActionPhase(const Message& message) {
    if (const int phase = message.data.Or(-1); phase == 1 || phase == 2) ShowEffect(phase);
}

void ThemeJapan::OnChangeActionPhase(const Message& message) {
    const int phase = message.data.Or(-1);
    if (phase < 0 || phase > 3) return;
    // The visual state takes phases 0 to 3 as they are. Without it, phase 2 shows entry 1, phase 3
    // shows entry 2, and the lower phases show nothing.
    if (stateEffectFollowStar) stateEffectFollowStar->SetStateWithoutTransition(phase);
    else if (phase >= 2) ShowEffect(phase - 1);
}

}  // namespace game

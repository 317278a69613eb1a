#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "game/themes/variants/stars/StarTheme.h"

namespace game {

// Fades each phase's picture in over the one before.
class ThemePhaseSprites : public StarTheme {
public:
    Renderers effectsPhase;
    engine::Ref<engine::SpriteRenderer> blurEffect;
    DESCRIBED(ThemePhaseSprites, effectsPhase, blurEffect)

protected:
    void OnEnabled() override;
    void OnPhase(int phase) override;
    engine::Tween OnChangeBGPhase(int phase, float seconds);

private:
    void onFadeComplete(int phase) const;
};

}  // namespace game

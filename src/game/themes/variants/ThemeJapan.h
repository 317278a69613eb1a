#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "game/kit/bus/Message.h"
#include "game/themes/core/ThemeController.h"
#include "game/ui/states/VisualState.h"

namespace game {

// Dissolves the old background into the new one, then shows that mood's decoration. Stars add decorations.
class CrossfadeTheme : public ThemeController {
public:
    static constexpr float FADE_DURATION = 3;
    Objects _effectsPhase;
    engine::Ref<engine::SpriteRenderer> _blurRender;  // the blur over the background

    void ChangeBgMainSprite(int idx) override;
    void ShowEffect(int id) const;
    void OnlyEffect(int id) const;
    DESCRIBED(CrossfadeTheme, _effectsPhase, _blurRender)

protected:
    void OnEnabled() override;
    void OnChangeActionPhase(const Message& message) override;
};

// A theme whose decorations come a star later, or follow a visual state.
class ThemeJapan : public CrossfadeTheme {
public:
    engine::Ref<VisualState> stateEffectFollowStar;
    DESCRIBED(ThemeJapan, stateEffectFollowStar)

protected:
    void OnChangeActionPhase(const Message& message) override;
};

}  // namespace game

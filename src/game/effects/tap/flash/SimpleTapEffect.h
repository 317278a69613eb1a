#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Curve.h"
#include "game/effects/tap/TapEffects.h"

namespace game {

// A copy of the hit tile that flashes white and fades, while the tile itself is hidden.
class SimpleTapEffect : public GamePlayTapEffect {
public:
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;
    engine::Curve _whiteIntensityCurve, _overallAlphaCurve;  // over seconds

    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float duration) override;
    void ResetState() override { Owner().SetActive(false); }
    void SetFlashColor(engine::Color color);
    DESCRIBED(SimpleTapEffect, _spriteRenderer, _whiteIntensityCurve, _overallAlphaCurve)

private:
    void SetUpFromSpriteRenderer(engine::SpriteRenderer& target, std::optional<engine::Vec3> overridePosition,
                                 engine::Color color);
    void SetUpFromTransform(const engine::Entity& place);
    engine::Routine Flash(float duration);
    float _baseAlphaMultiplier = 1;
};

}  // namespace game

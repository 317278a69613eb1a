// Tap effects that take the place of the tile's picture.
#pragma once
#include "engine/motion/Curve.h"
#include "game/effects/tap/TapEffects.h"
#include "game/tiles/flick/FlickDirection.h"

namespace engine {
class Particles;
class Skeleton;
}  // namespace engine

namespace game {

class DissolveEffect;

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

// A burst of stars over the hit tile, with a glow in its lane: a theme's alternative to the flash.
class StarExplodeTapEffect : public GamePlayTapEffect {
public:
    engine::Ref<engine::Particles> _mainPS, _laneGlowParticle;
    engine::Ref<engine::Entity> _starPerfectEffect;
    bool _useDissolveEffect = false;
    engine::Ref<engine::SpriteRenderer> _dissolveTileRenderer;
    engine::Ref<DissolveEffect> _dissolveEffect;
    float _laneGlowSizeMultiplier = 1.5f;

    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float duration) override;
    void ResetState() override;
    DESCRIBED(StarExplodeTapEffect, _mainPS, _laneGlowParticle, _starPerfectEffect, _useDissolveEffect,
              _dissolveTileRenderer, _dissolveEffect, _laneGlowSizeMultiplier)

private:
    engine::Routine Burst(float duration);
};

// A copy of a flicked tile whose arrows fly off the way they point.
class SimpleFlickEffect : public GamePlayTapEffect {
public:
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;
    engine::Ref<engine::Skeleton> _skeletonAnimation;
    float _whiteIntensity = 0, _overallAlpha = 1;  // for an animation to drive

    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float duration) override;
    void ResetState() override { Owner().SetActive(false); }
    DESCRIBED(SimpleFlickEffect, _spriteRenderer, _skeletonAnimation, _whiteIntensity, _overallAlpha)

private:
    engine::Routine Flash(float duration);
    FlickDirection _direction = FlickDirection::UP;
};

// Makes new particles this wide, whatever the proportions of their picture.
void SetStartWidth(engine::Particles& particles, float width);

}  // namespace game

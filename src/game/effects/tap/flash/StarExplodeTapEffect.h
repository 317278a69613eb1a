#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/Particles.h"
#include "game/effects/tap/TapEffects.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

class DissolveEffect;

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

// Makes new particles this wide, whatever the proportions of their picture.
void SetStartWidth(engine::Particles& particles, float width);

}  // namespace game

#pragma once
#include "game/effects/combo/EffectContent.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// A call-out that plays particles.
class ParticleEffect : public EffectContent {
public:
    engine::Ref<engine::Particles> _particleSystem;  // none: the one beside it

    void OnShowEffect(int) override;
    void OnHideEffect() override;
    DESCRIBED(ParticleEffect, _particleSystem)

private:
    engine::Particles& System() const;
};

}  // namespace game

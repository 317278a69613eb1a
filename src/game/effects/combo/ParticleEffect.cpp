/*
 * Plays a call-out as particles that restart on show and are cleared on hide, whatever number is
 * passed in.
 */
#include "game/effects/combo/ParticleEffect.h"

#include "engine/particles/Particles.h"
#include "game/effects/combo/ComboProgressBarEffect.h"

namespace game {

engine::Particles& ParticleEffect::System() const {
    return _particleSystem ? *_particleSystem : *Owner().Get<engine::Particles>();
}

void ParticleEffect::OnShowEffect(int) { System().Restart(); }

void ParticleEffect::OnHideEffect() { System().Clear(); }

}  // namespace game

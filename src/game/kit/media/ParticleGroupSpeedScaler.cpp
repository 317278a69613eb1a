/*
 * Writes one speed into a group of effects, on creation or on request, skipping null references.
 */
#include "game/kit/media/ParticleGroupSpeedScaler.h"

#include "engine/particles/Particles.h"

namespace game {

void ParticleGroupSpeedScaler::OnCreated() {
    // Returning here also skips the search below, so a later ApplySpeedScale reaches just the
    // effects that were listed.
    if (!_applyOnStart) return;
    if (_particleSystems.empty()) {
        for (engine::Particles* system : Owner().GetAllBelow<engine::Particles>()) _particleSystems.push_back(system);
    }
    ApplySpeedScale();
}

void ParticleGroupSpeedScaler::ApplySpeedScale() const {
    for (const engine::Ref<engine::Particles>& system : _particleSystems) {
        if (system) system->speed = _speedScale;
    }
}

void ParticleGroupSpeedScaler::SetSpeedScale(float newSpeedScale, bool autoApply) {
    _speedScale = newSpeedScale;
    if (autoApply) ApplySpeedScale();
}

}  // namespace game

/*
 * On the first frame, collects the particles below the owner whose renderer uses targetMaterial.
 * In each late frame it then writes a randomly picked cell of uvInfos into the data of every live
 * particle.
 */
#include "game/safemode/kit/effects/ParticleUVSetter.h"

#include "engine/base/math/Random.h"
#include "engine/particles/ParticleRenderer.h"
#include "engine/particles/Particles.h"
#include "engine/scene/Entity.h"

namespace game::safemode {

void ParticleUVSetter::OnFirstFrame() {
    for (engine::Particles* particles : Owner().GetAllBelow<engine::Particles>()) {
        const auto* renderer = particles->Owner().Get<engine::ParticleRenderer>();
        if (renderer && renderer->material == targetMaterial) targetSystems.emplace_back(*particles);
    }
}

void ParticleUVSetter::OnLateFrame() {
    for (const engine::Ref<engine::Particles>& system : targetSystems) {
        // The list is filled just once, so a reference that has become empty is passed over.
        if (!system) continue;
        for (engine::Particle& particle : system->Live()) particle.data = engine::TheRandom().Pick(uvInfos);
    }
}

}  // namespace game::safemode

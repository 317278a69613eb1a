/*
 * Plays a particle effect for its duration before deactivating the object, and widens or narrows
 * trails.
 */
#include "game/ui/widgets/motion/Motions.h"

#include "engine/draw/LineRenderer.h"
#include "engine/particles/Particles.h"

namespace game {

engine::Routine ParticlePlayBox::Play() {
    if (!particle) particle = Owner().Get<engine::Particles>();
    // With no effect to wait for, the object stays active.
    if (!particle) co_return;
    particle->Play();
    co_await engine::Seconds(particle->duration);
    Owner().SetActive(false);
}

void ParticleScale::ScaleTrailRenderers(float scaleFactor) const {
    // Calls multiply up: a factor of 2 given twice makes the trails four times as wide.
    for (engine::LineRenderer* trail : Owner().GetAllBelow<engine::LineRenderer>()) {
        trail->startWidth *= scaleFactor;
        trail->endWidth *= scaleFactor;
    }
}

}  // namespace game

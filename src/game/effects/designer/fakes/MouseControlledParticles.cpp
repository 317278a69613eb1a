/*
 * Moves a looping particle system with the pointer, starting it on a press and stopping it on
 * release, with a copied effect at either end.
 */
#include "game/effects/designer/fakes/MouseControlledParticles.h"

#include "engine/particles/Particles.h"
#include "game/effects/designer/Tools.h"
#include "game/effects/designer/objects/PlayParticleSystem.h"

namespace game {

void MouseControlledParticles::OnFrame() {
    if (!loopParticle) return;
    if (PrimaryPointer::WentDown() || (isDragging && PrimaryPointer::IsHeld())) {
        loopParticle->Owner().SetPosition({PrimaryPointer::InWorld(), 0});
        // Later frames of a drag only move the particles, as playing them again would restart the
        // effects.
        if (std::exchange(isDragging, true)) return;
        loopParticle->Play();
        if (initParticle) PlayCopyOf(*initParticle, loopParticle->Owner().Position());
    } else if (std::exchange(isDragging, false)) {
        loopParticle->Stop();
        if (endParticle) PlayCopyOf(*endParticle, loopParticle->Owner().Position());
    }
}

}  // namespace game

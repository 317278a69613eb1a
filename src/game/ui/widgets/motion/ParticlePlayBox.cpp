/*
 * Plays the effect, waits for its duration and deactivates the object; without an effect the
 * object stays active.
 */
#include "game/ui/widgets/motion/ParticlePlayBox.h"

#include "engine/particles/Particles.h"

namespace game {

engine::Routine ParticlePlayBox::Play() {
    if (!particle) particle = Owner().Get<engine::Particles>();
    if (!particle) co_return;
    particle->Play();
    co_await engine::Seconds(particle->duration);
    Owner().SetActive(false);
}

}  // namespace game

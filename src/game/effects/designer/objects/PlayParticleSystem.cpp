/*
 * Plays the listed particles in place, or as copies that take this object's position and rotation.
 * A clone goes through PlayParticleCloneIndex, which works out its lifetime, to PlayCopyOf, which
 * arranges its destruction.
 */
#include "game/effects/designer/objects/PlayParticleSystem.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/effects/Showing.h"

namespace game {

engine::Entity& PlayCopyOf(const engine::Particles& particles, engine::Vec3 at, std::optional<float> seconds) {
    engine::Entity& copy = engine::Copy(particles.Owner());
    copy.SetPosition(at);
    // Found on the copy because the source is the owner of such a component.
    auto* own = copy.Get<engine::Particles>();
    ShowAndPlay(own);
    if (seconds) DestroyAfter(copy, *seconds);
    else own->ended += {copy, [&copy] { DestroyAfter(copy, 0); }};
    return copy;
}

void PlayParticleSystem::OnEnabled() {
    if (PlayOnEnable) PlayParticlesClone();
}

void PlayParticleSystem::PlayParticles() const {
    for (const auto& particles : particlesToPlay) {
        if (particles) particles->Play();
    }
}

void PlayParticleSystem::PlayParticlesClone() const {
    for (int i = 0; i < std::ssize(particlesToPlay); ++i) {
        // An empty entry is reported and passed over, so the others still play.
        if (particlesToPlay[static_cast<std::size_t>(i)]) PlayParticleCloneIndex(i);
        else engine::LogWarning("One of the particle systems is null in the PlayParticleSystem list.");
    }
}

void PlayParticleSystem::PlayParticleCloneIndex(int index) const {
    // The loop above passes valid indices only; this check serves direct calls.
    if (!IsIndexOf(index, particlesToPlay)) return engine::LogWarning("Index out of range in PlayParticleCloneIndex.");
    const auto& particles = particlesToPlay[static_cast<std::size_t>(index)];
    if (!particles)
        return engine::LogWarning("Particle system at the specified index is null in PlayParticleCloneIndex.");
    // MaxDuration shortens but does not extend: for particles of 2 seconds, 3 gives 2 and 1 gives
    // 1, while 0 leaves the end to the particles.
    const auto seconds = MaxDuration > 0 ? std::optional(std::min(MaxDuration, particles->duration)) : std::nullopt;
    PlayCopyOf(*particles, Owner().Position(), seconds).SetRotation(Owner().Rotation());
}

}  // namespace game

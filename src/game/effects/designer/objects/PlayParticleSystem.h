#pragma once
#include "game/effects/designer/Tools.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// Plays particles in place, or as copies that end by themselves: when it is tapped, enabled or called.
class PlayParticleSystem : public TappedComponent {
public:
    std::vector<engine::Ref<engine::Particles>> particlesToPlay;
    bool PlayOnEnable = false;
    float MaxDuration = 0;  // of a copy; 0: as long as it plays

    void PlayParticles() const;
    void PlayParticlesClone() const;
    void PlayParticleCloneIndex(int index) const;
    DESCRIBED(PlayParticleSystem, particlesToPlay, PlayOnEnable, MaxDuration, PlayParticles, PlayParticlesClone,
              PlayParticleCloneIndex)

private:
    void OnEnabled() override;
    void OnTap() override { PlayParticlesClone(); }
};

// A copy in the world that plays and is destroyed after so many seconds, or else when all of it is over.
engine::Entity& PlayCopyOf(const engine::Particles& particles, engine::Vec3 at, std::optional<float> seconds = {});

}  // namespace game

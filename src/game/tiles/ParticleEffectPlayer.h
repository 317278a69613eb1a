#pragma once
#include "game/tiles/EffectPlayer.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// An effect that is a list of particles.
class ParticleEffectPlayer : public EffectPlayer {
public:
    std::vector<engine::Ref<engine::Particles>> _onPlay;

    void Play() override;
    void Clear() override;
    DESCRIBED(ParticleEffectPlayer, _onPlay)

private:
    void OnCreated() override { Clear(); }
};

}  // namespace game

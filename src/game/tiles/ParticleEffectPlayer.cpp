/*
 * Restarts the listed particles on Play, skipping empty references, and stops and clears them on
 * Clear, which also runs at creation.
 */
#include "game/tiles/ParticleEffectPlayer.h"

#include "game/effects/Showing.h"

namespace game {

void ParticleEffectPlayer::Play() {
    for (const auto& particles : _onPlay) {
        if (particles) particles->Restart();
    }
}

void ParticleEffectPlayer::Clear() {
    for (const auto& particles : _onPlay) StopAndClear(particles);
}

}  // namespace game

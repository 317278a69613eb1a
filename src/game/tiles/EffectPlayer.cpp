/*
 * Two ways to run a hit effect: an object that clears itself after a set time, and a list of
 * particles that Play restarts and Clear stops.
 */
#include "game/tiles/EffectPlayer.h"

#include "game/effects/Showing.h"

namespace game {

void EnableEffectPlayer::OnEnabled() {
    if (_duration > 0) Start(ClearLater());
}

engine::Routine EnableEffectPlayer::ClearLater() {
    co_await engine::Seconds(_duration);
    Clear();
}

void ParticleEffectPlayer::Play() {
    for (const auto& particles : _onPlay) {
        if (particles) particles->Restart();
    }
}

void ParticleEffectPlayer::Clear() {
    for (const auto& particles : _onPlay) StopAndClear(particles);
}

}  // namespace game

/*
 * Plays the next effect of the list at each hit and begins again after the last one.
 */
#include "game/safemode/vellotap/effects/RapidNoteParticle.h"

namespace game::vellotap {

void RapidNoteParticle::OnHit() {
    if (_hitEffects.empty()) return;
    // An empty entry shows nothing but still uses up its turn.
    if (const engine::Ref<Particle>& effect = _hitEffects[_currentIndex]) effect->PlayEffect();
    _currentIndex = (_currentIndex + 1) % _hitEffects.size();
}

}  // namespace game::vellotap

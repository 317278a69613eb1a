/*
 * Plays _heal alone for a heart, and _misc together with _hit for every other key.
 */
#include "game/safemode/vellotap/effects/SingleNoteParticle.h"

namespace game::vellotap {

void SingleNoteParticle::PlayHitEffect(SingleType key) {
    if (key == SingleType::Heart) return _heal->PlayEffect();
    _misc->PlayEffect();
    _hit->PlayEffect();
}

}  // namespace game::vellotap

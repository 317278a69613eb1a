/*
 * Starts the particle effect with the first OnHit of a hold, lets repeats pass, and stops it in
 * HitEnd.
 */
#include "game/safemode/vellotap/notes/LongNoteMovement.h"

namespace game::vellotap {

void LongNoteMovement::OnHit() {
    NoteBaseMovement::OnHit();
    if (!std::exchange(_isPlayEffect, true) && _particle) _particle->PlayEffect();
}
void LongNoteMovement::HitEnd() {
    _isPlayEffect = false;
    if (_particle) _particle->StopEffect();
}

}  // namespace game::vellotap

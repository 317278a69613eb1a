/*
 * Switches one judgement's particles as a group, and stops the burning ones without touching the
 * end effect.
 */
#include "game/effects/tap/held/LongNoteHoldEffectContainer.h"

#include "game/effects/Showing.h"

namespace game {

void LongNoteHoldEffectContainer::SetActive(bool active) const {
    Show(_endEffect, active);
    Owner().SetActive(active);
}

void LongNoteHoldEffectContainer::StopBurning() const {
    StopAndClear(_idleEffect);
    StopAndClear(_onStreakEffect);
}

}  // namespace game

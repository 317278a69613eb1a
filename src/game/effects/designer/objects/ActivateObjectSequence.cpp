/*
 * Hides the whole list when enabled, then shows it entry by entry from a routine.
 */
#include "game/effects/designer/objects/ActivateObjectSequence.h"

#include "game/effects/Showing.h"

namespace game {

void ActivateObjectSequence::OnEnabled() {
    ShowOnly(objectsToActivate, -1);
    if (triggerOnStart) TriggerSequence();
}

engine::Routine ActivateObjectSequence::ShowInTurn() {
    // Walks a copy, so the list itself may change during the waits.
    for (const auto& object : Objects(objectsToActivate)) {
        // An empty entry costs no delay.
        if (!object) continue;
        object->SetActive(true);
        co_await engine::Seconds(DelayBetweenEnablingObjects);
    }
}

}  // namespace game

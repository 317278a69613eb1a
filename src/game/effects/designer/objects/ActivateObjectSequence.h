/*
 * Reveals a list of objects with a pause after each, on enabling or on a call.
 */
#pragma once
#include "game/effects/designer/Tools.h"

namespace game {

// Shows objects one after the other.
class ActivateObjectSequence : public engine::Component {
public:
    Objects objectsToActivate;
    // In seconds; the first object appears without a wait.
    float DelayBetweenEnablingObjects = 0.2f;
    // When false, enabling only hides the objects until TriggerSequence is called.
    bool triggerOnStart = false;

    void TriggerSequence() { Start(ShowInTurn()); }
    DESCRIBED(ActivateObjectSequence, objectsToActivate, DelayBetweenEnablingObjects, triggerOnStart, TriggerSequence)

private:
    void OnEnabled() override;
    engine::Routine ShowInTurn();
};

}  // namespace game

/*
 * Offers destroying and hiding both as an immediate call and as one that waits first.
 */
#pragma once
#include "game/effects/designer/Tools.h"

namespace game {

// Destroys or hides objects, after a delay.
class KillObject : public engine::Component {
public:
    Objects targetObjects;
    // In seconds; the immediate calls ignore it.
    float Delay = 0;
    // Starts the delayed destruction, not the hiding.
    bool killOnEnable = false;

    void KillObjects() { Start(Later(&KillObject::KillObjectImmediate)); }
    void KillObjectImmediate();
    void DeactivateObjects() { Start(Later(&KillObject::DeactivateObjectImmediate)); }
    void DeactivateObjectImmediate();
    DESCRIBED(KillObject, targetObjects, Delay, killOnEnable, KillObjects, KillObjectImmediate, DeactivateObjects,
              DeactivateObjectImmediate)

private:
    void OnEnabled() override;
    // Takes the step as a member pointer, so that both delayed calls share one wait.
    engine::Routine Later(void (KillObject::*step)());
};

}  // namespace game

/*
 * Each component keeps its targets in described fields and acts from an engine callback or a
 * described call. ActivateObject reuses the hiding and the delay of its base.
 */
#pragma once
// Components that show, hide, copy, destroy and recolour objects without code.
#include "game/effects/designer/Tools.h"
#include "game/effects/designer/objects/ActivateObjects.h"

namespace game {

// The same, deaf to taps.
class ActivateObject : public ActivateObjects {
public:
    DESCRIBED(ActivateObject)

private:
    // Leaves enabling as the one trigger, so activationMode must be OnEnable for the targets to
    // appear.
    void OnTap() override {}
};

class CopyAllChildren : public engine::Component {
public:
    // Must be set before the first frame, when the copying is done.
    engine::Ref<engine::Entity> objectToCopy;
    DESCRIBED(CopyAllChildren, objectToCopy)

private:
    void OnFirstFrame() override;
};

class KillObject : public engine::Component {
public:
    Objects targetObjects;
    // In seconds; the immediate calls ignore it.
    float Delay = 0;
    bool killOnEnable = false;

    void KillObjects() { Start(Later(&KillObject::KillObjectImmediate)); }
    void KillObjectImmediate();
    void DeactivateObjects() { Start(Later(&KillObject::DeactivateObjectImmediate)); }
    void DeactivateObjectImmediate();
    DESCRIBED(KillObject, targetObjects, Delay, killOnEnable, KillObjects, KillObjectImmediate, DeactivateObjects,
              DeactivateObjectImmediate)

private:
    void OnEnabled() override;
    // Waits for Delay, then calls the step on this component.
    engine::Routine Later(void (KillObject::*step)());
};

}  // namespace game

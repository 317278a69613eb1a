/*
 * Fills an object with copies of another's children, and destroys or hides listed objects at once
 * or after a delay.
 */
#include "game/effects/designer/objects/ObjectUtilities.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/effects/Showing.h"
#include "game/effects/designer/objects/ActivateObjects.h"

namespace game {

void CopyAllChildren::OnFirstFrame() {
    if (!objectToCopy) return engine::LogError("No object to copy!");
    for (const engine::Entity* child : objectToCopy->Children()) engine::Copy(*child, &Owner());
}

void KillObject::OnEnabled() {
    if (killOnEnable) KillObjects();
}

// The step reads the target list only after the wait, so changes made to it meanwhile still count.
engine::Routine KillObject::Later(void (KillObject::*step)()) {
    co_await engine::Seconds(Delay);
    (this->*step)();
}

void KillObject::KillObjectImmediate() {
    // The copy keeps the loop valid if a destruction changes the member list.
    for (const auto& target : Objects(targetObjects)) {
        if (target) engine::Destroy(*target);
    }
}

void KillObject::DeactivateObjectImmediate() { ShowOnly(targetObjects, -1); }

}  // namespace game

/*
 * Destroys or hides the targets, at once or through Later, which waits and then runs the step it
 * was given.
 */
#include "game/effects/designer/objects/KillObject.h"

#include "engine/scene/World.h"
#include "game/effects/Showing.h"

namespace game {

void KillObject::OnEnabled() {
    if (killOnEnable) KillObjects();
}

engine::Routine KillObject::Later(void (KillObject::*step)()) {
    co_await engine::Seconds(Delay);
    (this->*step)();
}

void KillObject::KillObjectImmediate() {
    // Loops over a copy, which stays whole even if a destruction changes the member.
    for (const auto& target : Objects(targetObjects)) {
        if (target) engine::Destroy(*target);
    }
}

void KillObject::DeactivateObjectImmediate() { ShowOnly(targetObjects, -1); }

}  // namespace game

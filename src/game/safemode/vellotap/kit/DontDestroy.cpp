/*
 * Takes its object out from under its parent on creation, and then has the world keep it.
 */
#include "game/safemode/vellotap/kit/DontDestroy.h"

#include "engine/scene/World.h"

namespace game::vellotap {

void DontDestroy::OnCreated() {
    Owner().SetParent(nullptr);
    GetWorld().MakePersistent(Owner());
}

}  // namespace game::vellotap

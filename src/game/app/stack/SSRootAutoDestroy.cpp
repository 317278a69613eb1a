/*
 * Reports like other roots, then forgets its scene and destroys itself.
 */
#include "game/app/stack/SSRootAutoDestroy.h"

#include "engine/scene/World.h"
#include "game/app/stack/SSApplication.h"

namespace game {

void SSRootAutoDestroy::Report() {
    // The report may already destroy this object.
    const engine::Ref<SSRootAutoDestroy> alive = this;
    const std::string name = Owner().name;
    SSRoot::Report();
    SSApplication::OnUnloaded(name);
    if (alive) engine::Destroy(Owner());
}

}  // namespace game

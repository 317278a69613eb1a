/*
 * Counts the objects that bear its own name when it is created, and destroys its own object if
 * there is another.
 */
#include "game/safemode/vellotap/kit/ObjectSupport.h"

#include "engine/scene/World.h"

namespace game::vellotap {

void ObjectSupport::OnCreated() {
    if (isStatic) {
        int count = 0;
        // Inactive objects count, and so does this one, so a count of 1 means that it is alone.
        for (const engine::Entity* root : GetWorld().Roots()) {
            root->Visit(engine::Inactive::Include, [&](const engine::Entity& e) { count += e.name == Owner().name; });
        }
        // Returning here also keeps the surplus object from being made persistent below.
        if (count > 1) return engine::Destroy(Owner());
    }
    if (isDontDestroy) GetWorld().MakePersistent(Owner());
}

}  // namespace game::vellotap

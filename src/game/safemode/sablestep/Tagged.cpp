#include "game/safemode/sablestep/Tagged.h"

namespace game::sablestep {

engine::Entity* FindTagged(std::string_view tag) {
    engine::Entity* found = nullptr;
    for (const engine::Entity* root : engine::TheWorld().Roots()) {
        root->Visit(engine::Inactive::Include, [&](const engine::Entity& object) {
            if (!found && object.tag == tag) found = const_cast<engine::Entity*>(&object);
        });
        if (found) break;
    }
    return found;
}

}  // namespace game::sablestep

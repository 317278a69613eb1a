#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// Lets a hero talk to those near a point in front of him: Space begins their dialog.
struct Talk {
    engine::Ref<engine::Entity> point;
    float radius = 1.5f;
    void CreatePoint(engine::Entity& hero);
    void DeteMinate(const engine::Entity& hero) const;  // once a frame
};

// Where a hero comes back to; without one of the scene's, where he stands at first.
engine::Ref<engine::Entity> DefaultRespawnPoint(const engine::Entity& hero);

}  // namespace game::tabbyfray

#pragma once
#include "engine/scene/Entity.h"
#include "game/safemode/tabbyfray/core/Managers.h"

namespace game::tabbyfray {

// Puts things into the hero's way.
class GameObjHelper : public BaseManager<GameObjHelper> {
public:
    // A copy so many steps ahead of him. It stands on his ground, with its left side there.
    engine::Entity& CreateObjToPlayer(const engine::Entity& original, int stepToPlayer) const;
    static float GetHalfYCollder(const engine::Entity* object);  // 0 without a collider
};

}  // namespace game::tabbyfray

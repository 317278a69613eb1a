#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// For things that fly straight on until they are out of sight.
void DestroyLater(engine::Entity& object, double seconds);
inline void Fly(engine::Entity& object, engine::Vec3 direction, float speed) {
    object.SetPosition(object.Position() + direction * speed * engine::TheClock().delta);
}

}  // namespace game::tabbyfray

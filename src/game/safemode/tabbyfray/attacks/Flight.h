#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// What straight flyers share.
void DestroyLater(engine::Entity& object, double seconds);
inline void Fly(engine::Entity& object, engine::Vec3 direction, float speed) {
    object.SetPosition(object.Position() + direction * speed * engine::TheClock().delta);
}

}  // namespace game::tabbyfray

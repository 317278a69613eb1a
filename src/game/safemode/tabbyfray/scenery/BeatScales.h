#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// Lets everything below an object that bobs to the beat join in, where a scene has a beat for it.
void JoinTheBeat(const engine::Entity& object);

}  // namespace game::tabbyfray

#pragma once
#include "engine/scene/Entity.h"

namespace game::sablestep {

inline constexpr float kArrived = 0.01f;  // an object this near to its target has arrived

// Moves the object straight towards the target for one frame, never beyond it. The speed is in units a second.
inline void MoveTowards(engine::Entity& object, engine::Vec3 target, float speed) {
    const engine::Vec3 left = target - object.Position();
    const float distance = glm::length(left), step = speed * engine::TheClock().delta;
    object.SetPosition(distance <= step ? target : object.Position() + left * (step / distance));
}

}  // namespace game::sablestep

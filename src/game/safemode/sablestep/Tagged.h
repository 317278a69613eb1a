#pragma once
#include "engine/scene/Entity.h"

namespace game::sablestep {

engine::Entity* FindTagged(std::string_view tag);  // the first one, active or not; null when there is none

// Fills a reference from the object with that tag, and leaves it as it is when there is none.
template <class T>
void TakeTagged(engine::Ref<T>& reference, std::string_view tag) {
    engine::Entity* object = FindTagged(tag);
    if (!object) return;
    if constexpr (std::is_same_v<T, engine::Entity>) reference = object;
    else if (T* found = object->Get<T>()) reference = found;
}

}  // namespace game::sablestep

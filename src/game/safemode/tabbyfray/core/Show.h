#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// Shows or hides an object; one that its template lacks is skipped.
inline void Show(const engine::Ref<engine::Entity>& object, bool on) {
    if (object) object->SetActive(on);
}

}  // namespace game::tabbyfray

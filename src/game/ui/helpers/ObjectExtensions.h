#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// Most parts of a template are optional: these do nothing for one that is missing or gone.
inline void SetActiveIfNotNull(const engine::Ref<engine::Entity>& object, bool isActive) {
    if (object) object->SetActive(isActive);
}
template <std::derived_from<engine::Component> T>
void TrySetGameObjectActive(const engine::Ref<T>& component, bool isActive) {
    if (component) component->Owner().SetActive(isActive);
}
template <std::derived_from<engine::Component> T>
void SetEnabledIfNotNull(const engine::Ref<T>& component, bool isEnabled) {
    if (component) component->SetEnabled(isEnabled);
}

// Makes a sprite look like another one, and lays it exactly over that.
void CopyProperties(engine::SpriteRenderer& self, const engine::SpriteRenderer& targetToCopy, bool copyMaterial);

}  // namespace game

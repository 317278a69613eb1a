/*
 * Gives the background another material whenever a ChangeSprite message carries an index.
 */
#include "game/themes/variants/ThemeHalloween.h"

#include "engine/draw/SpriteRenderer.h"

namespace game {

void ThemeHalloween::OnEnabled() { Listen(MessageBusType::ChangeSprite, {this, &ThemeHalloween::OnChangeSprite}); }

void ThemeHalloween::OnChangeSprite(const Message& message) const {
    // A message without an int leaves the material as it is.
    if (const int* index = message.data.Find<int>()) SetHalloweenVisual(*index);
}

void ThemeHalloween::SetHalloweenVisual(int index) const {
    if (!bgSprite || _halloweenMaterials.empty()) return;
    // An index outside the list falls back to the first material: of three, both -1 and 3 give
    // entry 0.
    const bool isKnown = index >= 0 && index < std::ssize(_halloweenMaterials);
    bgSprite->material = _halloweenMaterials[isKnown ? static_cast<std::size_t>(index) : 0];
}

}  // namespace game

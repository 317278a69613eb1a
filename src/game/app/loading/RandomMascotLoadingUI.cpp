/*
 * Puts a randomly picked mascot on its image whenever it is enabled, or logs a warning when
 * sprites or image are missing.
 */
#include "game/app/loading/RandomMascotLoadingUI.h"

#include "engine/base/math/Random.h"
#include "engine/ui/Image.h"

namespace game {

void RandomMascotLoadingUI::OnEnabled() {
    if (_mascotSprites.empty()) return engine::LogWarning("Mascot sprites list is empty!");
    if (!_mascotImage) return engine::LogWarning("Mascot image is not assigned!");
    _mascotImage->sprite = engine::TheRandom().Pick(_mascotSprites);
}

}  // namespace game

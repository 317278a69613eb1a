/*
 * Writes one alpha into the sprites of a whole branch, hidden ones included, and remembers it for
 * the next enabling.
 */
#include "game/effects/shader/SpriteGroupAlpha.h"

#include "engine/draw/SpriteRenderer.h"

namespace game {

void SpriteGroupAlpha::SetAlpha(float alpha) {
    _alpha = alpha;
    for (auto* sprite : Owner().GetAllBelow<engine::SpriteRenderer>(engine::Inactive::Include)) sprite->color.a = alpha;
}

}  // namespace game

/*
 * Turns off the renderer, not the entity, after TileShort's own completion.
 */
#include "game/tiles/special/TileStrong.h"

#include "engine/draw/SpriteRenderer.h"

namespace game {

void TileStrong::OnHitCompleted() {
    TileShort::OnHitCompleted();
    sprite->SetEnabled(false);
}

}  // namespace game

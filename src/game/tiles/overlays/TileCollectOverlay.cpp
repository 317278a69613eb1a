/*
 * Covers the tile with its own picture or the overlay's template picture.
 */
#include "game/tiles/overlays/TileCollectOverlay.h"

#include "game/gameplay/tiles/TileBase.h"

namespace game {

void TileCollectOverlay::Dress(const TileBase& tile) { Cover(tile, _isCoppySprite ? tile.sprite.Get() : nullptr); }

}  // namespace game

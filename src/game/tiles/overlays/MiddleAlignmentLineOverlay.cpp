/*
 * Lays a thin line across the middle of a tile, drawn above it and sized from it. With the default
 * scale, a tile 2 wide and 4 high gets a line of 1.4 by 0.2.
 */
#include "game/tiles/overlays/MiddleAlignmentLineOverlay.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/ui/TovHelpers.h"

namespace game {

void MiddleAlignmentLineOverlay::SetUp(TileBase& tile) {
    TileOverlay::SetUp(tile);
    tile.OnTileHit_Completed += {this, &MiddleAlignmentLineOverlay::OnTileHitCompleted};
    LieOn(tile, {0, tile.tileSizeY / 2, 0});
    _alignmentLineRenderer->sortingOrder = tile.sprite->sortingOrder + _sortingOrderOffset;
    const engine::Vec2 size = engine::Vec2(tile.tileSizeX, tile.tileSizeY) * _alignmentLineSizeScale;
    TovHelpers::SetSize(*_alignmentLineRenderer, size.x, size.y);
}

}  // namespace game

#include "game/tiles/overlays/TileCollectOverlay.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/ui/TovHelpers.h"

namespace game {

void TileCollectOverlay::SetUp(TileBase& tile) {
    TileOverlay::SetUp(tile);
    Owner().SetParent(&tile.Owner(), engine::Pose::KeepLocal);
    Owner().SetLocalPosition(engine::Vec3(0));
    TovHelpers::SetSize(*_frame, tile.tileSizeX, tile.tileSizeY);
    _centerSprite->Owner().SetLocalPosition({0, tile.tileSizeY / 2, 0});
    tile.OnTileHit_PointerDown += {this, &TileCollectOverlay::OnTap};
}

void TileCollectOverlay::Undo(TileBase& tile) { tile.OnTileHit_PointerDown -= {this, &TileCollectOverlay::OnTap}; }

}  // namespace game

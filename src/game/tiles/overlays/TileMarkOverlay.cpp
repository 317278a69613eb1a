/*
 * Lays a picture and a sign over a tile until it is tapped. OnCreated remembers the template's
 * looks, because Cover overwrites them on every use. SetUp hooks the tap and calls Dress, through
 * which a subclass chooses what Cover copies.
 */
#include "game/tiles/overlays/TileMarkOverlay.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/themes/tiles/InnerSpriteOutline.h"
#include "game/ui/TovHelpers.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {

void TileMarkOverlay::OnCreated() {
    ownPicture_ = _sprite->sprite;
    ownOrder_ = _sprite->sortingOrder;
    signOrder_ = _centerSprite->sortingOrder;
}

void TileMarkOverlay::SetUp(TileBase& tile) {
    // Unhooking first keeps OnTap from being added twice to the same tile.
    Undo(tile);  // it may lie there already
    TileOverlay::SetUp(tile);
    LieOn(tile);
    tile.OnTileHit_PointerDown += {this, &TileMarkOverlay::OnTap};
    Dress(tile);
}

void TileMarkOverlay::Undo(TileBase& tile) { tile.OnTileHit_PointerDown -= {this, &TileMarkOverlay::OnTap}; }

// A slide stands in the first lane, wherever its head is.
void TileMarkOverlay::Cover(const TileBase& tile, const engine::SpriteRenderer* like) const {
    const float middle = tile.tileSizeY / 2;
    // How far the lane's centre at the middle of the head lies from the tile's own x.
    const float x = tile.GetPosXByY(tile.Position().y + middle) - tile.Position().x;
    if (like) {
        CopyProperties(*_sprite, *like, false);
    } else {
        _sprite->sprite = ownPicture_;
        _sprite->mode = engine::SpriteMode::Simple;
        // Restored before the increment below, so repeated covering does not raise the order
        // further.
        _sprite->sortingOrder = ownOrder_;
        _sprite->Owner().SetLocalPosition({x, 0, 0});
        if (ownPicture_) TovHelpers::SetSize(*_sprite, tile.tileSizeX, tile.tileSizeY);
    }
    ++_sprite->sortingOrder;
    if (_frame) TovHelpers::SetSizeY(*_frame, tile.tileSizeY);
    _centerSprite->sortingOrder = std::max(signOrder_, _sprite->sortingOrder + 2);  // a line may lie between
    _centerSprite->Owner().SetLocalPosition({x, middle, 0});
    if (auto* outline = _sprite->Owner().Get<InnerSpriteOutline>()) outline->AddTexturePadding();
}

}  // namespace game

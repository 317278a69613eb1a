#include "game/tiles/overlays/NoteTypeOverlay.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/gameplay/tiles/TileBase.h"

namespace game {

void NoteTypeOverlay::SetUp(TileBase& tile) {
    TileOverlay::SetUp(tile);
    tile.countsAs = CountsAs();
    Owner().SetParent(&tile.Owner());
}

void NoteTypeOverlay::Undo(TileBase& tile) { tile.countsAs.reset(); }

// All of the tile, however long; over its glass and under its light.
void NoteTypeOverlay::Cover(const TileBase& tile) {
    constexpr float kNearer = 0.01f;
    _sprite->mode = engine::SpriteMode::Sliced;
    _sprite->size = tile.ContentSize();
    _sprite->color.a = 1;
    _sprite->sortingOrder = tile.sprite->sortingOrder;
    _sprite->Owner().SetPosition(tile.Position() - engine::Vec3(0, 0, kNearer));
}

}  // namespace game

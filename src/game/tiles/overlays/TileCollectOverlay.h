#pragma once
#include "game/tiles/overlays/TileMarkOverlay.h"

namespace game {

// Marks a tile whose note can be collected.
class TileCollectOverlay : public TileMarkOverlay {
public:
    bool _isCoppySprite = false;  // it has the shape of the tile
    DESCRIBED(TileCollectOverlay, _isCoppySprite)

protected:
    void Dress(const TileBase& tile) override;
};

}  // namespace game

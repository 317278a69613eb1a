#pragma once
#include "game/tiles/overlays/NoteTypeOverlay.h"

namespace game {

// Makes a tile a strong one until it is hit.
class TileStrongOverlay : public NoteTypeOverlay {
public:
    void SetUp(TileBase& tile) override;
    void OnTileHitCompleted(TileBase&) override { LetGo(); }
    DESCRIBED(TileStrongOverlay)

protected:
    NoteDataType CountsAs() const override { return NoteDataType::Strong; }
};

}  // namespace game

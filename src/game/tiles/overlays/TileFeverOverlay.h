#pragma once
#include "engine/base/math/Math.h"
#include "game/tiles/overlays/NoteTypeOverlay.h"

namespace game {

// Makes a tile burn while the song is at its height. It ends with a sound when the finger leaves or the tile is done.
class TileFeverOverlay : public NoteTypeOverlay {
public:
    void SetUp(TileBase& tile) override;
    void OnTileHitCompleted(TileBase&) override { TryEndOverlay(); }
    DESCRIBED(TileFeverOverlay)

protected:
    NoteDataType CountsAs() const override { return NoteDataType::Fever; }
    void Undo(TileBase& tile) override;

private:
    void OnPointerUp(TileBase&, engine::Vec3) { TryEndOverlay(); }
    void TryEndOverlay();
    void PlaySoundEffect() const;
};

}  // namespace game

#pragma once
#include "engine/base/math/Math.h"
#include "game/tiles/overlays/NoteTypeOverlay.h"

namespace engine {
class Sprite;
}

namespace game {

// Makes a tile burn while the song is at its height. It ends with a sound when the finger leaves or the tile is done.
class TileFeverOverlay : public NoteTypeOverlay {
public:
    void SetUp(TileBase& tile) override;
    void OnTileHitCompleted(TileBase&) override { TryEndOverlay(); }
    engine::Ref<engine::Sprite> _short, _long;  // of a theme without its own
    DESCRIBED(TileFeverOverlay, _short, _long)

protected:
    NoteDataType CountsAs() const override { return NoteDataType::Fever; }
    void Undo(TileBase& tile) override;

private:
    void Dress(const TileBase& tile) const;
    void OnPointerUp(TileBase&, engine::Vec3) { TryEndOverlay(); }
    void TryEndOverlay();
    void PlaySoundEffect() const;
};

}  // namespace game

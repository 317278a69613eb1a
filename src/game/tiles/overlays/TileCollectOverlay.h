#pragma once
#include "engine/base/Math.h"
#include "game/tiles/TileOverlay.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// A frame with a sign in its middle, over a tile whose note can be collected. It goes with the tap.
class TileCollectOverlay : public TileOverlay {
public:
    engine::Ref<engine::SpriteRenderer> _frame, _centerSprite;

    void SetUp(TileBase& tile) override;
    DESCRIBED(TileCollectOverlay, _frame, _centerSprite)

protected:
    virtual void OnTap(TileBase&, engine::Vec3) { LetGo(); }
    void Undo(TileBase& tile) override;
};

}  // namespace game

#pragma once
#include "engine/base/math/Math.h"
#include "game/tiles/TileOverlay.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// Shows a learner which height of a tile meets the perfect line.
class MiddleAlignmentLineOverlay : public TileOverlay {
public:
    engine::Ref<engine::SpriteRenderer> _alignmentLineRenderer;
    int _sortingOrderOffset = 5;                        // above the tile
    engine::Vec2 _alignmentLineSizeScale{0.7f, 0.05f};  // of the tile's size

    void SetUp(TileBase& tile) override;
    void OnTileHitCompleted(TileBase&) override { LetGo(); }
    DESCRIBED(MiddleAlignmentLineOverlay, _alignmentLineRenderer, _sortingOrderOffset, _alignmentLineSizeScale)
};

}  // namespace game

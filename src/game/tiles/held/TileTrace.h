#pragma once
#include "game/tiles/held/TileDragBase.h"

namespace game {

class TileTraceRenderer;

// A held tile that goes straight up a lane, bends over to the next, and goes on there.
class TileTrace : public TileDragBase {
public:
    engine::Ref<TileTraceRenderer> _tileTraceRenderer;
    DESCRIBED(TileTrace, _tileTraceRenderer)

protected:
    TileDragBaseRenderer* Renderer() const override;
    void SetupNoteMesh() override;
};

}  // namespace game

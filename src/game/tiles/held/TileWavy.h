#pragma once
#include "game/tiles/held/TileDragBase.h"

namespace game {

class TileWavyRenderer;

// A held tile that swings between its lanes.
class TileWavy : public TileDragBase {
public:
    engine::Ref<TileWavyRenderer> _tileWavyRenderer;
    DESCRIBED(TileWavy, _tileWavyRenderer)

protected:
    TileDragBaseRenderer* Renderer() const override;
    void SetupNoteMesh() override;

private:
    float FindBendFactor(const std::vector<int>& lanes) const;
    float FindWaveLength(const std::vector<int>& lanes) const;
};

}  // namespace game

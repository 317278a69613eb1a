#include "game/tiles/held/TileWavy.h"

#include "game/tiles/held/TileWavyRenderer.h"

namespace game {

TileDragBaseRenderer* TileWavy::Renderer() const { return _tileWavyRenderer.Get(); }

void TileWavy::SetupNoteMesh() {
    const std::vector<int> lanes = noteData->segmentLane.value_or(std::vector<int>());
    _tileWavyRenderer->SetWave(FindBendFactor(lanes), FindWaveLength(lanes));
}

// As far as the farthest lane, first towards the next one.
float TileWavy::FindBendFactor(const std::vector<int>& lanes) const {
    if (lanes.empty()) return 2.4f;
    const int home = noteData->laneIndex;
    int farthest = 0;
    for (const int one : lanes) farthest = std::max(farthest, std::abs(home - one));
    return _tileWavyRenderer->NoteWidth() * static_cast<float>(lanes[0] < home ? -farthest : farthest);
}

// Each change of the lane is half a wave; staying takes back half of that.
float TileWavy::FindWaveLength(const std::vector<int>& lanes) const {
    float waves = 0;
    int previous = noteData->laneIndex;
    for (const int one : lanes) {
        waves += one == previous ? -0.25f : 0.5f;
        previous = one;
    }
    return waves > 0 ? _tileWavyRenderer->Height() / waves : std::numeric_limits<float>::infinity();
}

}  // namespace game

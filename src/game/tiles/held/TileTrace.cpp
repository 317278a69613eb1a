#include "game/tiles/held/TileTrace.h"

#include "game/gameplay/engine/GamePlayCore.h"
#include "game/tiles/held/TileTraceRenderer.h"

namespace game {

TileDragBaseRenderer* TileTrace::Renderer() const { return _tileTraceRenderer.Get(); }

void TileTrace::SetupNoteMesh() {
    constexpr float kBend = 3;  // the height in which it changes lanes
    const std::vector<int> lanes = noteData->segmentLane.value_or(std::vector<int>());
    const std::vector<float> seconds = noteData->segmentNoteDuration.value_or(std::vector<float>());
    const std::size_t count = std::min(seconds.size(), lanes.size() + 1);
    std::vector<Vec3> points;
    float end = 0;
    for (std::size_t i = 0; i < count; ++i) {
        const int at = i == 0 ? noteData->laneIndex : lanes[i - 1];
        const float x = GamePlayCore::Instance().GetXByLane(at) - Position().x;
        const float length = LengthOf(seconds[i]);
        points.emplace_back(x, i == 0 ? 0 : end + std::min(kBend, length), 0);
        end += length;
        points.emplace_back(x, end, 0);
    }
    _tileTraceRenderer->SetPoints(points);
}

}  // namespace game

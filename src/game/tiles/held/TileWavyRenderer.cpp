#include "game/tiles/held/TileWavyRenderer.h"

#include "engine/base/math/Numbers.h"

namespace game {

void TileWavyRenderer::SetWave(float bendFactor, float waveLength) {
    _bendFactor = bendFactor;
    _waveLength = waveLength;
    SetHoldHeight(0);
    UpdateMesh();
}

TileWavyRenderer::Shape TileWavyRenderer::GetPositionAndWidthAtHeight(float height, float baseWidth) const {
    const float waves = std::clamp(height, 0.0f, _height) / _waveLength;
    const float phase = std::fmod(waves + std::fmod(_waveOffset, 1.0f), 1.0f);
    const float swing = _waveCurve.keys.empty() ? 0 : _waveCurve.At(phase) * _bendFactor;
    return {{swing + (_widthOffset - _pivot.x) * baseWidth, height + (_heightOffset - _pivot.y) * _height, 0},
            _widthCurve.At(phase) * baseWidth};
}

void TileWavyRenderer::AddRows(std::vector<Row>& rows, float width, float from) const {
    if (width <= 0 || _segmentsPerWave <= 0) return;
    const auto add = [&](float height) {
        const auto [place, wide] = GetPositionAndWidthAtHeight(height, width);
        const Vec3 half(wide / 2, 0, 0);
        rows.push_back({place - half, place + half, height});
    };
    const int count = std::max(1, engine::RoundToInt(_height / _waveLength * static_cast<float>(_segmentsPerWave)));
    for (int i = 0; i <= count; ++i) {
        const float height = _height * static_cast<float>(i) / static_cast<float>(count);
        if (height < from) continue;
        if (rows.empty() && height > from) add(from);
        add(height);
    }
}

}  // namespace game

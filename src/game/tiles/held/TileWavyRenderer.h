#pragma once
#include "engine/motion/Curve.h"
#include "game/tiles/held/TileDragBaseRenderer.h"

namespace game {

// A strip that swings from side to side; it is cut level everywhere.
class TileWavyRenderer : public TileDragBaseRenderer {
public:
    float _bendFactor = 0;                      // how far it swings to a side
    float _waveLength = 50;                     // the length in which it swings there and back
    int _segmentsPerWave = 20;                  // rows
    float _waveOffset = 0;                      // where in a wave it begins: 0..1
    float _widthOffset = 0, _heightOffset = 0;  // in its own widths and heights
    Vec2 _pivot{0};                             // also in its own widths and heights
    engine::Curve _waveCurve, _widthCurve;      // over a wave: its swing, and its width

    void SetWave(float bendFactor, float waveLength);
    Vec3 GetPositionAtHeight(float part) const override { return GetShapeAt(part).place; }
    Shape GetShapeAt(float part) const override { return GetPositionAndWidthAtHeight(_height * part, _noteWidth); }
    Shape GetPositionAndWidthAtHeight(float height, float baseWidth) const;

    DESCRIBED(TileWavyRenderer, _bendFactor, _waveLength, _segmentsPerWave, _waveOffset, _widthOffset, _heightOffset,
              _pivot, _waveCurve, _widthCurve)

protected:
    std::string MeshName(bool isStroke) const override {
        return isStroke ? "TileWavy_StrokeMesh" : "TileWavy_MainMesh";
    }
    void AddRows(std::vector<Row>& rows, float width, float from) const override;
};

class TileWavyDissolveRenderer : public TileWavyRenderer {
public:
    DESCRIBED(TileWavyDissolveRenderer)

protected:
    bool Dissolves() const override { return true; }
};

}  // namespace game

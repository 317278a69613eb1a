#pragma once
#include "game/tiles/held/TileDragBaseRenderer.h"

namespace game {

// A strip along a line with rounded corners; it is cut across its way.
class TileTraceRenderer : public TileDragBaseRenderer {
public:
    float _cornerRadius = 0.2f;
    int _cornerSegments = 4;

    void SetPoints(const std::vector<Vec3>& points);
    Vec3 GetPositionAtHeight(float part) const override;
    Shape GetShapeAt(float part) const override { return {GetPositionAtHeight(part), _noteWidth}; }

    DESCRIBED(TileTraceRenderer, _cornerRadius, _cornerSegments)

protected:
    std::string MeshName(bool isStroke) const override {
        return isStroke ? "TileTrace_StrokeMesh" : "TileTrace_MainMesh";
    }
    void AddRows(std::vector<Row>& rows, float width, float from) const override;

private:
    void AddCorner(Vec3 before, Vec3 corner, Vec3 after);
    std::vector<Vec3> _smoothedPoints;
};

class TileTraceDissolveRenderer : public TileTraceRenderer {
public:
    DESCRIBED(TileTraceDissolveRenderer)

protected:
    bool Dissolves() const override { return true; }
};

}  // namespace game

#pragma once
#include "game/tiles/held/StripRenderer.h"

namespace game {

// The strip of a tile that is held along its shape. Where on it something is, is told as a part of its length.
class TileDragBaseRenderer : public StripRenderer {
public:
    struct Shape {
        Vec3 place{0};  // its middle, in the tile's units
        float width = 0;
    };

    float Height() const { return _height; }
    float NoteWidth() const { return _noteWidth; }
    void SetSize(float width, float height);
    void SetHoldHeight(float height);  // of what is filled with light, from its foot
    virtual Vec3 GetPositionAtHeight(float part) const = 0;
    virtual Shape GetShapeAt(float part) const = 0;

    void UpdateMesh() { GenerateShrinkingMesh(_height); }
    void GenerateShrinkingMesh(float newHeight);  // only its last part is left

    DESCRIBED(TileDragBaseRenderer)

protected:
    struct Row {
        Vec3 left, right;
        float along = 0;  // from its foot
    };
    virtual void AddRows(std::vector<Row>& rows, float width, float from) const = 0;
    float _noteWidth = 2.4f;
    float _height = 0;

private:
    void Fill(engine::Mesh& mesh, float width, float visibleHeight);
    std::vector<Row> rows_;
};

}  // namespace game

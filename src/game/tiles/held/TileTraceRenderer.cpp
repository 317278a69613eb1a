#include "game/tiles/held/TileTraceRenderer.h"

#include "game/tiles/held/Direction.h"

namespace game {

void TileTraceRenderer::SetPoints(const std::vector<Vec3>& points) {
    _smoothedPoints.clear();
    const std::size_t count = points.size();
    for (std::size_t i = 0; i < count; ++i) {
        const bool inner = i > 0 && i + 1 < count && _cornerRadius > 0 && _cornerSegments > 0;
        if (inner) AddCorner(points[i - 1], points[i], points[i + 1]);
        else _smoothedPoints.push_back(points[i]);
    }
    _height = 0;
    for (std::size_t i = 1; i < _smoothedPoints.size(); ++i) {
        _height += glm::distance(_smoothedPoints[i - 1], _smoothedPoints[i]);
    }
    SetHoldHeight(0);
    UpdateMesh();
}

// A curve from as far before the corner to as far after it.
void TileTraceRenderer::AddCorner(Vec3 before, Vec3 corner, Vec3 after) {
    const Vec3 in = Direction(before, corner), out = Direction(corner, after);
    const float radius =
        std::min(std::min(glm::distance(before, corner), glm::distance(corner, after)) / 2, _cornerRadius);
    if (in == -out || radius <= 0) return _smoothedPoints.push_back(corner);
    const Vec3 from = corner - in * radius, to = corner + out * radius;
    for (int i = 0; i <= _cornerSegments; ++i) {
        const float t = static_cast<float>(i) / static_cast<float>(_cornerSegments);
        _smoothedPoints.push_back(glm::mix(glm::mix(from, corner, t), glm::mix(corner, to, t), t));
    }
}

// `part` is one of the whole height, as the field has passed it, not of the length along the bends.
engine::Vec3 TileTraceRenderer::GetPositionAtHeight(float part) const {
    const std::vector<Vec3>& line = _smoothedPoints;
    if (line.size() < 2) return Vec3(0);
    float left = _height * part;
    if (left <= 0) return line.front();
    for (std::size_t i = 1; i < line.size(); ++i) {
        const float rise = line[i].y - line[i - 1].y;
        if (left <= rise) return rise < 1e-4f ? line[i - 1] : glm::mix(line[i - 1], line[i], left / rise);
        left -= rise;
    }
    return line.back();
}

void TileTraceRenderer::AddRows(std::vector<Row>& rows, float width, float from) const {
    const std::vector<Vec3>& line = _smoothedPoints;
    if (line.size() < 2) return;
    float along = 0;
    Vec3 way = Direction(line[0], line[1]);
    for (std::size_t i = 0; i < line.size(); ++i) {
        const Vec3 before = line[i > 0 ? i - 1 : 0];
        const float step = glm::distance(before, line[i]);
        along += step;
        // Where two corners meet there is no step, and the strip keeps its width.
        if (const Vec3 next = Direction(before, line[i]); next != Vec3(0)) way = next;
        if (along < from) continue;
        const Vec3 side = Vec3(way.y, -way.x, 0) * (width / 2);
        if (rows.empty() && along > from && step > 0) {  // it begins between two points
            const Vec3 start = glm::mix(line[i], before, (along - from) / step);
            rows.push_back({start - side, start + side, from});
        }
        rows.push_back({line[i] - side, line[i] + side, along});
    }
}

}  // namespace game

#include "game/tiles/held/LineMesh.h"

#include "engine/draw/Mesh.h"

namespace game {
namespace {

using engine::Vec3;

constexpr float kSamePlace = 1e-10f;  // squared

bool AreOne(Vec3 a, Vec3 b) { return glm::dot(a - b, a - b) < kSamePlace; }

// Where the line through both reaches a height; a level one keeps its first x.
Vec3 AtHeight(Vec3 from, Vec3 to, float y) {
    const float rise = to.y - from.y;
    const float x = rise == 0 ? from.x : from.x + (to.x - from.x) * (y - from.y) / rise;
    return {x, y, from.z};
}

float PartOf(std::size_t index, std::size_t last) {
    return last == 0 ? 0 : static_cast<float>(index) / static_cast<float>(last);
}

// The left and the right corner of each point.
struct Pairs {
    engine::Mesh& mesh;
    float half;
    void Put(std::size_t pair, Vec3 middle, engine::Color color, float v) const {
        const std::size_t left = pair * 2, right = left + 1;
        mesh.vertices[left] = {middle.x - half, middle.y, 0};
        mesh.vertices[right] = {middle.x + half, middle.y, 0};
        mesh.colors[left] = mesh.colors[right] = color;
        mesh.uv[left] = {0, v};
        mesh.uv[right] = {1, v};
    }
    std::size_t Count() const { return mesh.vertices.size() / 2; }
    void Add(Vec3 middle, engine::Color color, float v) const {
        const std::size_t pair = Count();
        mesh.vertices.resize(pair * 2 + 2);
        mesh.colors.resize(pair * 2 + 2);
        mesh.uv.resize(pair * 2 + 2);
        Put(pair, middle, color, v);
    }
    void Join() const {
        for (std::uint32_t p = 0; p + 3 < mesh.vertices.size(); p += 2) {
            mesh.triangles.insert(mesh.triangles.end(), {p, p + 2, p + 3, p, p + 3, p + 1});
        }
    }
};

}  // namespace

engine::Color LineMesh::GetColorByIndex(std::size_t index) const {
    if (pointColors.empty()) return engine::Color().WithAlpha(alpha);
    return pointColors[repeat ? index % pointColors.size() : std::min(index, pointColors.size() - 1)].WithAlpha(alpha);
}

void LineMesh::SetAlpha(float to, engine::Mesh& mesh) {
    alpha = to;
    for (engine::Color& color : mesh.colors) color.a = to;
}

// The next point, or where the ribbon is cut before it.
Vec3 LineMesh::PointAt(std::size_t index, bool& isCut) {
    isCut = index > 0 && limitY > 0 && points[index].y > limitY;
    return endPosition = isCut ? AtHeight(points[index - 1], points[index], limitY) : points[index];
}

void LineMesh::Build(engine::Mesh& mesh) {
    mesh.Clear();
    meshPoints.clear();
    limitedPoints.clear();
    const Pairs pairs{mesh, width * 0.5f * scaleWidth};
    bool isCut = false;
    for (std::size_t i = 0; i < points.size() && !isCut; ++i) {
        const std::size_t last = points.size() - 1;
        if (i > 0 && i == last && limitY > 0 && offsetY > 0) AddEnd(mesh);
        const Vec3 point = PointAt(i, isCut);
        const bool isStretched = i > 0 && i < last && uvOffsetY != 0;
        pairs.Add(point, GetColorByIndex(i), isStretched ? uvOffsetY : PartOf(i, last));
        if (meshPoints.empty() || !AreOne(point, meshPoints.back())) meshPoints.push_back(point);
    }
    CalcLimitedPoints();
    pairs.Join();
}

void LineMesh::Build2(engine::Mesh& mesh) {
    mesh.Clear();
    meshPoints.clear();
    const Pairs pairs{mesh, width * 0.5f * scaleWidth};
    bool isCut = false;
    for (std::size_t i = 0; i < points.size() && !isCut; ++i) {
        meshPoints.push_back(PointAt(i, isCut));
        const engine::Color color = GetColorByIndex(pointColors.empty() ? 0 : i % pointColors.size());
        pairs.Add(meshPoints.back(), color, std::min(uvOffsetY, PartOf(i, points.size() - 1)));
    }
    pairs.Join();
}

// The last stretch of the picture keeps its length, even when the line's last one is shorter: then it begins before.
void LineMesh::AddEnd(engine::Mesh& mesh) const {
    const std::size_t last = points.size() - 1;
    const Pairs pairs{mesh, width * 0.5f * scaleWidth};
    const Vec3 from = points[last - 1], to = points[last];
    const engine::Color before = GetColorByIndex(last - 1);
    const auto picture = [this](float part) { return uvOffsetY + part * (1 - uvOffsetY); };
    float part = 0;
    if (limitY - from.y < offsetY) {
        part = 1 - (limitY - from.y) / offsetY;
        if (last >= 2) {
            pairs.Put(pairs.Count() - 1, AtHeight(points[last - 2], from, limitY - offsetY), before, uvOffsetY);
            pairs.Add(from, before, picture(part));
        }
    }
    pairs.Add(AtHeight(from, to, std::max(limitY - offsetY, from.y)), GetColorByIndex(last), picture(part));
}

void LineMesh::CalcLimitedPoints() {
    if (meshPoints.size() < 2) return;
    const float from = meshPoints.front().y + limitBottomY, to = meshPoints.back().y - limitTopY;
    const auto add = [this](float y) { limitedPoints.push_back({XAt(meshPoints, y).value_or(0), y, 0}); };
    if (from >= to) return;
    add(from);
    std::copy_if(meshPoints.begin(), meshPoints.end(), std::back_inserter(limitedPoints),
                 [=](Vec3 point) { return point.y > from && point.y < to; });
    add(to);
}

std::optional<float> LineMesh::XAt(const std::vector<Vec3>& line, float y) {
    if (line.empty()) return std::nullopt;
    Vec3 from = line[0];
    for (const Vec3 to : line) {
        if (y > to.y) {
            from = to;
        } else if (to.y != from.y) {
            return from.x + (to.x - from.x) * std::clamp((y - from.y) / (to.y - from.y), 0.0f, 1.0f);
        }
    }
    return std::nullopt;
}

void RectMesh::Build(engine::Mesh& mesh) const {
    mesh.Clear();
    mesh.vertices = {{-w / 2, -h / 2, 0}, {w / 2, -h / 2, 0}, {w / 2, h / 2, 0}, {-w / 2, h / 2, 0}};
    mesh.uv = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    mesh.triangles = {0, 1, 2, 0, 2, 3};
}

}  // namespace game

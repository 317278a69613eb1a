#include "engine/draw/Mesh.h"

#include "engine/base/types/Kept.h"

namespace engine {

static PerRun<Kept<Mesh>> meshes;

Mesh& Mesh::Make(std::string name) {
    Mesh& mesh = meshes->Add(new Mesh);
    mesh.name = std::move(name);
    return mesh;
}
void Mesh::Destroy() { meshes->Drop(*this); }
void Mesh::Clear() {
    vertices.clear();
    uv.clear();
    colors.clear();
    triangles.clear();
}
Bounds Mesh::GetBounds() const {
    if (vertices.empty()) return {};
    Vec3 low = vertices[0], high = low;
    for (const Vec3 v : vertices) {
        low = glm::min(low, v);
        high = glm::max(high, v);
    }
    return {(low + high) * 0.5f, (high - low) * 0.5f};
}

}  // namespace engine

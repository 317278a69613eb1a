#include "engine/draw/MeshRenderer.h"

#include "engine/draw/material/Material.h"
#include "engine/scene/Entity.h"

namespace engine {

Bounds MeshRenderer::WorldBounds() const {
    const Bounds own = mesh ? mesh->GetBounds() : Bounds();
    const Mat4& world = Owner().WorldMatrix();
    Vec3 extents(0);
    for (int i = 0; i < 3; ++i) extents += glm::abs(Vec3(world[i]) * own.extents[i]);
    return {Owner().ToWorld(own.center), extents};
}

void MeshRenderer::Draw(DrawList& list) const {
    if (!mesh) return;
    const Mesh& m = *mesh;
    const Mat4 world = Owner().WorldMatrix();
    std::vector<Vertex> vertices(m.vertices.size());
    for (std::size_t i = 0; i < vertices.size(); ++i) {
        Vertex& v = vertices[i];
        v.at = Vec3(world * Vec4(m.vertices[i], 1));
        if (i < m.uv.size()) v.uv = m.uv[i];
        v.color = i < m.colors.size() ? m.colors[i] * color : color;
    }
    list.Triangles(PaintFor(material ? material->picture.Get() : nullptr), vertices, m.triangles);
}

}  // namespace engine

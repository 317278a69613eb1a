#pragma once
#include "engine/draw/Mesh.h"
#include "engine/draw/Renderer.h"

namespace engine {

// Shows a mesh, with its material's picture.
class MeshRenderer final : public Renderer {
public:
    Ref<Mesh> mesh;
    Color color;
    Bounds WorldBounds() const override;
    void Draw(DrawList& list) const override;
    DESCRIBED(MeshRenderer, mesh, color)
};

}  // namespace engine

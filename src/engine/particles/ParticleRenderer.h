#pragma once
#include "engine/draw/Renderer.h"

namespace engine {

// Shows the particles beside it in the world.
class ParticleRenderer final : public Renderer {
public:
    Color color;  // of all of them
    Bounds WorldBounds() const override;
    void Draw(DrawList& list) const override;
    DESCRIBED(ParticleRenderer, color)

private:
    void Update() const;
    mutable std::vector<Vertex> corners_;
    mutable bool isFresh_ = false;  // cameras ask for the bounds just before they draw
};

}  // namespace engine

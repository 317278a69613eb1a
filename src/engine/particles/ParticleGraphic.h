#pragma once
#include "engine/ui/Graphic.h"

namespace engine {

// Shows the particles beside it on a canvas.
class ParticleGraphic final : public Graphic {
public:
    void Fill(std::vector<Vertex>& corners) const override;
    const Texture* Picture() const override;
    bool Touches(Vec2) const override { return false; }
    DESCRIBED(ParticleGraphic)
};

}  // namespace engine

#pragma once
#include "engine/draw/Renderer.h"

namespace game {

// A flat shape as a solid: from each side of its outline one facet rises to a tip before it, and one to a tip behind
// it. Facets that look down are the bright ones, however it is turned.
class CutGem final : public engine::Renderer {
public:
    std::vector<engine::Vec2> outline;  // clockwise, all of it in sight of (0, 0)
    float depth = 0.4f;                 // of each tip
    engine::Color shade, body, light;

    engine::Bounds WorldBounds() const override;
    void Draw(engine::DrawList& list) const override;
    DESCRIBED(CutGem, outline, depth, shade, body, light)
};

}  // namespace game

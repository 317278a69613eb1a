#pragma once
#include "engine/ui/Graphic.h"

namespace engine {

// Colours its graphic from one side of its box to the other. Each of its own colours is multiplied.
class ColorGradient final : public GraphicEffect {
public:
    Color from, to;
    Vec2 way{0, -1};  // downwards; any direction will do
    void Change(std::vector<Vertex>& corners, const Graphic& of) const override;
    DESCRIBED(ColorGradient, from, to, way)
};

}  // namespace engine

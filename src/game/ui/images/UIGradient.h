#pragma once
#include "engine/ui/Graphic.h"

namespace game {

// A gradient that tints its graphic from the four corners of its box.
class UIGradient final : public engine::GraphicEffect {
public:
    std::array<engine::Color, 4> corners;  // upper left, upper right, lower right, lower left
    void Paint(const std::array<engine::Color, 4>& shown);
    void Change(std::vector<engine::Vertex>& vertices, const engine::Graphic& of) const override;
    DESCRIBED(UIGradient, corners)
};

}  // namespace game

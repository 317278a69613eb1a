#pragma once
#include "engine/ui/Graphic.h"

namespace game {

enum class GradientType : int { Vertical = 0, Horizontal = 1 };
DESCRIBED_ENUM(GradientType, Vertical, Horizontal)

// Colours what its graphic draws, from the bottom up or from the left, through any number of colours. They take the
// place of its own.
class GradientTextEffect : public engine::GraphicEffect {
public:
    GradientType gradientType = GradientType::Vertical;
    std::vector<engine::Color> colors{{1, 1, 1, 1}, {1, 1, 1, 1}};
    void Change(std::vector<engine::Vertex>& corners, const engine::Graphic& of) const override;
    static engine::Color MultiLerp(const std::vector<engine::Color>& colors, float t);
    DESCRIBED(GradientTextEffect, gradientType, colors)
};

}  // namespace game

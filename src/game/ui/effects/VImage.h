#pragma once
#include "engine/ui/Graphic.h"

namespace game {

enum class FillType : int { Strecth = 0, Fill = 1, Fit = 2 };
DESCRIBED_ENUM(FillType, Strecth, Fill, Fit)

// Lets a simple image fill its box, or fit into it, without being distorted.
class VImage : public engine::GraphicEffect {
public:
    FillType fillType = FillType::Strecth;
    float alignX = 0, alignY = 0;  // which part is seen, or where it stands: 0 is left or bottom, 1 right or top
    void Change(std::vector<engine::Vertex>& corners, const engine::Graphic& of) const override;
    DESCRIBED(VImage, fillType, alignX, alignY)
};

}  // namespace game

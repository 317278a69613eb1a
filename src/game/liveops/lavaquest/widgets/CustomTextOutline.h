#pragma once
#include "engine/ui/Graphic.h"

namespace game {

// Hard copies of the text beside it, on all eight sides below it. For a soft outline see Label::outline.
class CustomTextOutline : public engine::GraphicEffect {
public:
    engine::Color outlineColor{0, 0, 0, 1};
    float outlineSize = 1;

    void Change(std::vector<engine::Vertex>& corners, const engine::Graphic& of) const override;
    DESCRIBED(CustomTextOutline, outlineColor, outlineSize)
};

}  // namespace game

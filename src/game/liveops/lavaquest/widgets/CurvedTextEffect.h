#pragma once
#include "engine/ui/Graphic.h"

namespace game {

// Lays the text beside it on an arc whose middle is as high as before.
class CurvedTextEffect : public engine::GraphicEffect {
public:
    float radius = 500, maxAngle = 30;  // degrees, from end to end

    void Change(std::vector<engine::Vertex>& corners, const engine::Graphic& of) const override;
    DESCRIBED(CurvedTextEffect, radius, maxAngle)
};

}  // namespace game

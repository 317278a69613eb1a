#pragma once
#include "engine/ui/Graphic.h"

namespace engine {

// Copies of its graphic's shape in one colour below it: one that lies aside, or several all around it. Texts have halos
// of their own, which are softer.
class Shadow final : public GraphicEffect {
public:
    Vec2 offset{0, -6};
    float width = 0;  // above 0: an outline this wide, around where the offset puts it
    Color color{0, 0, 0, 0.5f};
    void Change(std::vector<Vertex>& corners, const Graphic& of) const override;
    DESCRIBED(Shadow, offset, width, color)
};

}  // namespace engine

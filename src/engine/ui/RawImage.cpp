#include "engine/ui/RawImage.h"

namespace engine {

void RawImage::Fill(std::vector<Vertex>& corners) const {
    const Rect a = Box().Area();
    const Tint tint(color);
    corners.push_back({{a.x, a.y, 0}, {part.x, part.y}, tint});
    corners.push_back({{a.Right(), a.y, 0}, {part.Right(), part.y}, tint});
    corners.push_back({{a.Right(), a.Top(), 0}, {part.Right(), part.Top()}, tint});
    corners.push_back({{a.x, a.Top(), 0}, {part.x, part.Top()}, tint});
}

}  // namespace engine

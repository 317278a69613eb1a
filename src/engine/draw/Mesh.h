#pragma once
#include "engine/base/types/Ref.h"
#include "engine/draw/DrawList.h"

namespace engine {

// Triangles made by the game, in the units of the object that shows them. Its lists may be changed at any time.
class Mesh final : public Object {
public:
    static Mesh& Make(std::string name = "mesh");  // lives until it is destroyed by hand
    void Destroy();

    std::string name;
    std::vector<Vec3> vertices;
    std::vector<Vec2> uv;                  // may be shorter: what has none is at (0, 0)
    std::vector<Color> colors;             // may be shorter: what has none is white
    std::vector<std::uint32_t> triangles;  // three vertices each
    void Clear();
    Bounds GetBounds() const;

private:
    Mesh() = default;
};

}  // namespace engine

#pragma once
#include "engine/draw/Renderer.h"

namespace engine {

// A band along its points, with its material's picture along it once.
class LineRenderer final : public Renderer {
public:
    std::vector<Vec3> points;
    bool inWorld = false;  // its points are places in the world, not of its object
    bool closed = false;   // its end meets its start
    float startWidth = 0.1f, endWidth = 0.1f;
    Color startColor, endColor;
    Bounds WorldBounds() const override;
    void Draw(DrawList& list) const override;
    DESCRIBED(LineRenderer, points, inWorld, closed, startWidth, endWidth, startColor, endColor)

private:
    std::vector<Vertex> Edges() const;  // four for each point: the outer ones are clear
};

}  // namespace engine

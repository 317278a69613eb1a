#pragma once
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class DrawList;

// Where something stands among all that is seen: what comes later covers what comes before, and is touched first.
struct DrawOrder {
    int layer = 0, order = 0;
    float z = 0;  // smaller is nearer
    friend bool operator==(const DrawOrder&, const DrawOrder&) = default;
    friend bool operator<(const DrawOrder& a, const DrawOrder& b) {
        if (a.layer != b.layer) return a.layer < b.layer;
        return a.order != b.order ? a.order < b.order : a.z > b.z;
    }
};

// The sorting layers by name, later ones in front. There is "Default" before any are set.
void SetSortingLayers(std::vector<std::string> names);

// Whatever draws itself in the world. Cameras whose mask has its object's layer show it.
class Renderer : public Component {
public:
    int sortingOrder = 0;
    const std::string& SortingLayer() const { return sortingLayer_; }
    void SetSortingLayer(std::string name);
    DrawOrder Order() const;

    // Right at once after any change, also of what is hidden or inactive.
    virtual Bounds WorldBounds() const = 0;
    virtual void Draw(DrawList& list) const = 0;  // in world coordinates

protected:
    void OnEnabled() override;  // a class that has these hooks, too, calls them
    void OnDisabled() override;
    DESCRIBED(Renderer, (SortingLayer, Sets(&Renderer::SetSortingLayer), "sortingLayer"), sortingOrder)

private:
    friend class Drawing;
    std::string sortingLayer_ = "Default";
    mutable int layerRank_ = 0;
    mutable std::uint32_t layersKnown_ = 0;
    std::size_t place_ = 0;  // among all that are drawn
};

}  // namespace engine

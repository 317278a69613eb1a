#pragma once
#include "engine/input/Pointer.h"

namespace engine {

class Canvas;

// All canvases that are on: fits them to the screen, and tells what of them is under a finger.
class Canvases : private IPointerTargets {
public:
    Canvases();
    void Add(Canvas& canvas) { all_.push_back(&canvas); }
    void Remove(Canvas& canvas) { std::erase(all_, &canvas); }
    const std::vector<Canvas*>& All() const { return all_; }

private:
    void Fit();
    void Collect(Vec2 screen, std::vector<PointerHit>& hits) override;
    std::optional<Vec2> PlaceOf(const Entity& object) const override;
    std::vector<Canvas*> all_;
};

Canvases& TheCanvases();

}  // namespace engine

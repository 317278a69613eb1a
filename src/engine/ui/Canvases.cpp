/*
 * Keeps the enabled canvases, which add and remove themselves, fits them in each layout phase and
 * when the screen changes, and collects what a finger meets from the root canvases in tree order.
 */
#include "engine/ui/Canvases.h"

#include "engine/draw/Screen.h"
#include "engine/input/Pointers.h"
#include "engine/time/FrameLoop.h"
#include "engine/ui/Canvas.h"

namespace engine {

Canvases& TheCanvases() {
    static PerRun<Canvases> canvases;
    return *canvases;
}

Canvases::Canvases() {
    ThePointers().Add(*this, Pointers::Place::Interface);
    TheScreen().changed += {this, &Canvases::Fit};
    TheFrameLoop().Add(Phase::Layout, {this, &Canvases::Fit});
}

void Canvases::Fit() {
    // Goes over a copy, so that a Fit that leads to Add or Remove cannot upset the loop.
    for (Canvas* canvas : std::vector(all_)) canvas->Fit();
}

// Sibling indexes from the top down. Compared as lists they give the order of a depth-first walk:
// {0, 2} before its child {0, 2, 1}, and that before {0, 3}.
static std::vector<std::size_t> PathOf(const Entity& object) {
    std::vector<std::size_t> path;
    for (const Entity* e = &object; e; e = e->Parent()) path.push_back(e->SiblingIndex());
    std::reverse(path.begin(), path.end());
    return path;
}

void Canvases::Collect(Vec2 screen, std::vector<PointerHit>& hits) {
    std::vector<std::pair<std::vector<std::size_t>, const Canvas*>> inOrder;
    for (const Canvas* canvas : all_) {
        if (canvas->IsRoot()) inOrder.emplace_back(PathOf(canvas->Owner()), canvas);
    }
    std::sort(inOrder.begin(), inOrder.end());
    int drawn = 0;
    for (const auto& [path, canvas] : inOrder) {
        canvas->Collect(screen, drawn, hits);
        // Count is right only after Collect, which gathers the pieces anew.
        drawn += canvas->Count();
    }
}

std::optional<Vec2> Canvases::PlaceOf(const Entity& object) const {
    const RectBox* box = RectBox::Of(object);
    const Canvas* canvas = box && object.Active() ? Canvas::Of(object) : nullptr;
    if (!canvas) return {};
    const Vec2 place = canvas->ToScreen(box->WorldCenter()), size = TheScreen().Size();
    const bool seen = place.x >= 0 && place.y >= 0 && place.x < size.x && place.y < size.y;
    return seen ? place : std::optional<Vec2>();
}

}  // namespace engine

/*
 * Objects are placed against the rectangle the camera sees, on the first frame or whenever
 * AlignAll is called. An item without a target, or a pass without a camera, changes nothing.
 */
#include "game/effects/spectrum/ScreenEdgeAligner.h"

#include "engine/draw/Camera.h"
#include "game/ui/TovHelpers.h"

namespace game {

void ScreenEdgeAligner::AlignAll() const {
    for (const AlignedObject& item : objects) AlignToEdge(item);
}

void ScreenEdgeAligner::AlignToEdge(const AlignedObject& item) const {
    const engine::Camera* camera = targetCamera ? targetCamera.Get() : engine::Camera::Main();
    if (!camera || !item.target) return;
    const engine::Rect seen = camera->VisibleArea();
    switch (item.edge) {
        // Only the coordinate across the edge changes. If the view spans y from -5 to 5, an offset
        // of 1 gives 4 at the top and -4 at the bottom.
        case ScreenEdge::Top: return TovHelpers::SetY(*item.target, seen.Top() - item.offset);
        case ScreenEdge::Bottom: return TovHelpers::SetY(*item.target, seen.y + item.offset);
        case ScreenEdge::Left: return TovHelpers::SetX(*item.target, seen.x + item.offset);
        case ScreenEdge::Right: return TovHelpers::SetX(*item.target, seen.Right() - item.offset);
    }
}

}  // namespace game

#include "game/kit/ui/ToggleCanvasVisibilityOnEvents.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"

namespace game {

void ToggleCanvasVisibilityOnEvents::Show(bool on) {
    Owner().GetOrAdd<engine::Canvas>().SetEnabled(on);
    // While it is off, a canvas above it would draw what it holds.
    auto& group = Owner().GetOrAdd<engine::CanvasGroup>();
    group.alpha = on ? 1 : 0;
    group.blocksTouches = on;
}

}  // namespace game

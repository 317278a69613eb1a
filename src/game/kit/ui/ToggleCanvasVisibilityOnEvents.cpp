#include "game/kit/ui/ToggleCanvasVisibilityOnEvents.h"

#include "engine/ui/Canvas.h"

namespace game {

void ToggleCanvasVisibilityOnEvents::Show(bool on) { Owner().GetOrAdd<engine::Canvas>().SetEnabled(on); }

}  // namespace game

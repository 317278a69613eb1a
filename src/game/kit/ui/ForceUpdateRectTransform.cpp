/*
 * Asks for an immediate layout of its object once, on its first frame.
 */
#include "game/kit/ui/ForceUpdateRectTransform.h"

#include "engine/ui/layout/Layouts.h"

namespace game {

void ForceUpdateRectTransform::OnFirstFrame() { engine::LayoutNow(Owner()); }

}  // namespace game

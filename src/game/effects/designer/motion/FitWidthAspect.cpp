/*
 * Looks every 0.1 seconds until the target has a size, then sets the width once and ends.
 */
#include "game/effects/designer/motion/FitWidthAspect.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectBox.h"

namespace game {

engine::Routine FitWidthAspect::Fit() {
    while (target && me) {
        const engine::Vec2 room = target->Size();
        const bool isLaidOut = room.x > 0 && room.y > 0;
        if (meGroup) meGroup->alpha = isLaidOut ? 1 : 0;
        if (isLaidOut) {
            // A target of 1600 by 900 gives 1080 * 900 / 1920 = 506.25; one of 900 by 1600 gives
            // 900.
            me->SetSizeDelta(
                {room.x > room.y ? nativeSizeTarget.x * room.y / nativeSizeTarget.y : room.x, me->Height()});
            break;
        }
        co_await engine::Seconds(0.1f);
    }
}

}  // namespace game

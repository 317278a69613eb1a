/*
 * Adds one of two offsets to each listed object, by the portrait notch test; once only, since the
 * offsets would add up.
 */
#include "game/ui/widgets/screen/FixPositionIPX.h"

#include "game/ui/widgets/screen/DetectNotchScreen.h"

namespace game {

void FixPositionIPX::OnFirstFrame() {
    const bool hasNotch = NotchScreenUtils::IsNotchScreen(NotchScreenOrientaton::Portrait);
    for (const auto& [target, plain, notched] : FixPositonObjects) {
        if (target) target->SetLocalPosition(target->LocalPosition() + (hasNotch ? notched : plain));
    }
}

}  // namespace game

/*
 * Adds PosOffset to the local position once, on the first frame, if the screen has a notch for
 * GameOrientation.
 */
#include "game/ui/widgets/screen/ChangePositionOnNotchScreen.h"

#include "engine/ui/RectBox.h"

namespace game {

void ChangePositionOnNotchScreen::OnFirstFrame() {
    if (!NotchScreenUtils::IsNotchScreen(GameOrientation)) return;
    // Boxes of the interface are left where they are, with a warning.
    if (engine::RectBox::Of(Owner())) {
        return engine::LogWarning(Owner().name + ": please use script DetectNotchScreen for RecTransform !!");
    }
    Owner().SetLocalPosition(Owner().LocalPosition() + engine::Vec3(PosOffset, 0));
}

}  // namespace game

#pragma once
#include "engine/base/math/Math.h"
#include "game/ui/widgets/screen/DetectNotchScreen.h"

namespace game {

// Shifts an object of the world on a screen with a notch.
class ChangePositionOnNotchScreen : public engine::Component {
public:
    engine::Vec2 PosOffset{0};
    NotchScreenOrientaton GameOrientation = NotchScreenOrientaton::Portrait;
    DESCRIBED(ChangePositionOnNotchScreen, PosOffset, GameOrientation)

private:
    void OnFirstFrame() override;
};

}  // namespace game

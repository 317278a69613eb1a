#pragma once
#include "game/effects/designer/Tools.h"

namespace game {

// Shows the next of its objects on a tap or the space key.
class SwitchBackground : public TappedComponent {
public:
    Objects objectPool;
    bool TargetIsOnTop = true;
    bool ExpectAnimator = false;  // the old one leaves with its trigger "out"
    int currentIndex = 0;

    void PerformSwitch(int nextIndex);
    DESCRIBED(SwitchBackground, objectPool, TargetIsOnTop, ExpectAnimator, currentIndex, PerformSwitch)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnTap() override;
    engine::Routine Leave(int index);
};

}  // namespace game

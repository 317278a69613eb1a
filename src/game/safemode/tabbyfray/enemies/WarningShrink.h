/*
 * Steps a Blinker on its own object's sprite each frame while the warning is on.
 */
#pragma once
#include "game/safemode/tabbyfray/enemies/Blinker.h"

namespace game::tabbyfray {

// A warning that blinks.
class WarningShrink final : public engine::Component {
public:
    // Clearing it stops the steps and leaves the sprite as the last one left it.
    bool isWarning = true;
    float shrinkTime = 0.3f;
    DESCRIBED(WarningShrink, isWarning, shrinkTime)

private:
    void OnFrame() override {
        if (isWarning) blink_.Step(Owner().Get<engine::SpriteRenderer>(), shrinkTime);
    }
    Blinker blink_;
};

}  // namespace game::tabbyfray

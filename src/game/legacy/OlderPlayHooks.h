#pragma once
#include "engine/base/events/Event.h"

namespace game {

// What the developers' consoles do to the older play. Without one, only the switches change.
struct OlderPlayHooks {
    static engine::Event<bool>& OnPause();  // true: the play is to pause; false: to go on

    static void GMSetGameSpeed(float newSpeed);
    static void GMSetAutoPlay(bool shouldAutoPlay);
    static void GMPauseGame() { OnPause()(true); }
    static void GMContinueGame() { OnPause()(false); }
};

}  // namespace game

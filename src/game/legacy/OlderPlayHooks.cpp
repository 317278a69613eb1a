/*
 * Holds the pause event that the pause and continue hooks raise, and sets the auto play switch.
 */
#include "game/legacy/OlderPlayHooks.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "game/config/app/GameConst.h"

namespace game {

engine::Event<bool>& OlderPlayHooks::OnPause() {
    // Static, so those who subscribe and those who raise it share one event.
    static engine::PerRun<engine::Event<bool>> event;
    return *event;
}

void OlderPlayHooks::GMSetGameSpeed(float newSpeed) {
    engine::Log(fmt::format("Current game speed changed into: {}", newSpeed));
}
void OlderPlayHooks::GMSetAutoPlay(bool shouldAutoPlay) {
    GameConst::OfRun().isPlayAuto = shouldAutoPlay;
    engine::Log(fmt::format("Game auto play changed into: {}", shouldAutoPlay));
}

}  // namespace game

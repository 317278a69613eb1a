#pragma once
#include "engine/time/Task.h"

namespace game {

// What the boot chain checks before its first step and in its last.
struct StartUpChecks {
    static constexpr int kWidestScreen = 1080;

    static void CapScreenWidth();
    static engine::Task<> WarnOfFullStorage();  // once, when a save cannot be written
    // Over when there is room, or the player goes on with little of it.
    static engine::Task<> CheckFreeSpace(engine::CancelToken token);

    static void IncreaseGameSessionCount();
    // False when this build is too old to be played; the player is sent to the store then.
    static bool CheckDeviceAndVersion();
    static void CheckSession();  // tells analytics of a new one, when the last began long enough ago
    static void LogVisit();      // the kind of network, and on which day after the install
};

}  // namespace game

#pragma once
#include "engine/time/Task.h"

namespace game {

struct DeviceUtils {
    static bool IsAndroidTablet();
    static bool HasInternet();  // some network is there, whether or not it leads anywhere
    // Asks the address of the setting "connectivity.url"; without one the network's presence is all that counts.
    static engine::Task<bool> CheckInternet();
};

}  // namespace game

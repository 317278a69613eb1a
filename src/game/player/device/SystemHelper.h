#pragma once
#include "engine/base/Prelude.h"

namespace game {

// The id under which this device is known to the profile and the server.
struct SystemHelper {
    static std::string deviceUniqueID();
    static void SetNewDeviceId(std::string newId);  // for this run
};

}  // namespace game

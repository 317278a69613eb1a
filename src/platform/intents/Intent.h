#pragma once
#include "engine/base/Prelude.h"

namespace platform {

// A wish for one of the phone's own screens.
struct Intent {
    std::string action{}, category{}, data{};
    std::vector<std::pair<std::string, std::string>> extras{};
};

// This machine has no such screens: the journal notes what was asked for.
void StartActivity(const Intent& intent);
int AppUserId();  // the system's user that the game runs as

}  // namespace platform

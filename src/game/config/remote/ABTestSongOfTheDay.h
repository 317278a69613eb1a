#pragma once
#include "engine/base/types/Type.h"

namespace game {

// Settings of the song of the day, as the remote text `sotd_config` holds them.
struct ABTestSongOfTheDay {
    bool enabled = true;
    int quantity = 40;
    std::map<int, std::string> promotedByDaydiff;  // songs, by the days since the install
    DESCRIBED(ABTestSongOfTheDay, enabled, quantity, promotedByDaydiff)
};

}  // namespace game

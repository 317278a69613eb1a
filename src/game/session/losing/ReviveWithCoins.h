#pragma once
#include "engine/base/Prelude.h"

namespace game {

// What it costs to come back into a play without a video: the more the further the player got.
struct ReviveWithCoins {
    static bool CheckForValidRemoteConfigs();
    static int CalculateRevivePrice();
    static bool HasSufficientCoins();
    static bool Pay();  // false when the coins do not suffice
};

}  // namespace game

#pragma once
#include "engine/base/Prelude.h"

namespace game {

enum class ReviveScreenState : std::uint8_t { Idle = 0, CountDown = 1, WaitRewardAds = 2 };

}  // namespace game

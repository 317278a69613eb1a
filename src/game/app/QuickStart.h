#pragma once
#include "engine/time/Routine.h"

namespace game {

// The short way into the game, without logo, splash screen or checks: starts what the first screen needs, then opens
// the songs, or the one that the setting or preference "song" names.
engine::Routine QuickStart();

}  // namespace game

#pragma once
#include "engine/base/types/Type.h"

namespace game {

// Which of the parts of a chart is played, where a chart has several.
enum class Difficulty : int { SuperEasy = 0, Easy = 1, Normal = 2, Advanced = 3, SuperHard = 4, NUM_TYPE = 5 };
DESCRIBED_ENUM(Difficulty, SuperEasy, Easy, Normal, Advanced, SuperHard)

enum class GameDifficulty : int { Easy = 0, Normal = 1, Hard = 2 };
DESCRIBED_ENUM(GameDifficulty, Easy, Normal, Hard)

enum class GameMode : int { None = 0, Normal = 1, Holder = 2, Slider = 3, Both = 4 };
DESCRIBED_ENUM(GameMode, None, Normal, Holder, Slider, Both)

}  // namespace game

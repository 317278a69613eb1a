#pragma once
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// By how much the score of a play is multiplied.
struct MultiplierSystem : SingletonOf<MultiplierSystem> {
    int TotalMultiplier = 1;
    bool IsUsingMultiplier = false;
};

}  // namespace game

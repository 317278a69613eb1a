#pragma once
#include "engine/base/types/Type.h"

namespace game {

// What the test AB_NEXT_EVOLUTION switches on for this player.
struct AbTestNextEvolution {
    static AbTestNextEvolution Current();

    bool isUsingEmoticon = false;
    bool isUsingCustomMatch = false;
    DESCRIBED(AbTestNextEvolution, isUsingEmoticon, isUsingCustomMatch)
};

}  // namespace game

#pragma once
#include "engine/base/types/Type.h"

namespace game {

// Songs whose first tile was tapped.
struct ListTappedStart {
    std::vector<int> songs;
    DESCRIBED(ListTappedStart, songs)
};

}  // namespace game

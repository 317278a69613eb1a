#pragma once
#include <vector>

namespace game::midi {

// One of the lanes 0 to 3 that is not among the taken ones; any of them when all are taken.
int DrawLane(const std::vector<int>& taken);

}  // namespace game::midi

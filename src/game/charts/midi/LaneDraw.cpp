/*
 * Draws a random lane by striking out the taken ones; repeated or out-of-range entries in the list
 * change nothing.
 */
#include "game/charts/midi/LaneDraw.h"

#include "engine/base/math/Random.h"

namespace game::midi {

int DrawLane(const std::vector<int>& taken) {
    std::vector<int> lanes{0, 1, 2, 3};
    std::erase_if(lanes, [&](int lane) { return std::ranges::find(taken, lane) != taken.end(); });
    if (lanes.empty()) lanes = {0, 1, 2, 3};
    return engine::TheRandom().Pick(lanes);
}

}  // namespace game::midi

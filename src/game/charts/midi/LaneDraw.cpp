#include "game/charts/midi/LaneDraw.h"

#include <random>

#include "engine/base/PerRun.h"

namespace game::midi {

int DrawLane(const std::vector<int>& taken) {
    std::vector<int> lanes{0, 1, 2, 3};
    std::erase_if(lanes, [&](int lane) { return std::ranges::find(taken, lane) != taken.end(); });
    if (lanes.empty()) lanes = {0, 1, 2, 3};
    static engine::PerRun<std::mt19937> dice;
    return lanes[(*dice)() % lanes.size()];
}

}  // namespace game::midi

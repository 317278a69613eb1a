#pragma once
#include "engine/base/OrderedMap.h"
#include "game/kit/singletons/SingletonOf.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// The songs played most, and what is taken off their prices for it.
class ChartRankingManager : public SingletonOf<ChartRankingManager> {
public:
    std::optional<std::vector<ChartDataParseItem>> data;  // in their order; none before it is loaded
    std::string last_time;                                // when it was last updated
    engine::OrderedMap<int, float> sales;                 // by song

    float SongInTopChart(int id) const { return sales.Or(id, 0); }
};

}  // namespace game

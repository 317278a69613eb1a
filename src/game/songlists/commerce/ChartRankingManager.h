#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/base/events/Event.h"
#include "engine/time/Task.h"
#include "game/kit/singletons/SingletonOf.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// The backend's answer: the chart of the songs that are played most.
struct ChartDataParseResult {
    int result_code = 0;
    std::string extra, last_time;
    std::vector<ChartDataParseItem> data;
    DESCRIBED(ChartDataParseResult, result_code, extra, last_time, data)
};

// The discounts on the songs of the chart. They hold until the backend gives a new chart.
struct ChartSaleModel {
    std::string last_time_update;
    engine::OrderedMap<int, float> dic_song_sale;
    DESCRIBED(ChartSaleModel, last_time_update, dic_song_sale)
};

// The songs played most, and their sale.
class ChartRankingManager : public SingletonOf<ChartRankingManager> {
public:
    static constexpr const char* SONGCHARTDATA = "chartdata@tonvale";
    static constexpr const char* CACHE_CHAR_NOTIFY = "CACHE_CHAR_NOTIFY@tonvale";

    // From the first place on; nothing until the chart has been loaded.
    std::optional<std::vector<ChartDataParseItem>> data;
    std::string last_time;  // the chart's date
    ChartSaleModel chart_sale_model;
    engine::Event<> onCallbackGetCharSong;

    static engine::Task<> InitRankChart();  // a failure leaves everything as it is
    void SetChart(ChartDataParseResult chart);
    float SongInTopChart(int id) const { return chart_sale_model.dic_song_sale.Or(id, 0); }
    bool IsSongInChart(int id) const;

private:
    void InitChartSale();
    void AddNewChartSaleInWeek();
};

}  // namespace game

/*
 * Loads the song chart from the backend and draws a random sale value for its songs. InitRankChart
 * passes a good reply to SetChart, which stores it, settles the sales and only then tells the
 * listeners, so they find both in place. The sales are saved with the chart's date and are reused
 * after a restart until that date changes.
 */
#include "game/songlists/commerce/ChartRankingManager.h"

#include "engine/base/math/Random.h"
#include "engine/files/Preferences.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/social/ParseCloudClient.h"

namespace game {

using namespace engine;

Task<> ChartRankingManager::InitRankChart() {
    // Stays null when the call throws a runtime_error or the reply's code is not 0, so the one
    // check at the end covers these failures.
    std::shared_ptr<ChartDataParseResult> chart;
    try {
        const CloudResultData reply =
            co_await ParseCloudClient::Instance().CallCloudFunctionAsync("GetSongChartRanking");
        if (reply.code == 0) chart = reply.As<ChartDataParseResult>();
    } catch (const std::runtime_error& failure) { LogV2::LogWarning(failure.what()); }
    if (chart) Instance().SetChart(std::move(*chart));
    else LogV2::Log("GetSongChartRanking: Result PARSE failted");
}

void ChartRankingManager::SetChart(ChartDataParseResult chart) {
    data = std::move(chart.data);
    last_time = std::move(chart.last_time);
    InitChartSale();
    onCallbackGetCharSong();
}

bool ChartRankingManager::IsSongInChart(int id) const {
    return data && std::ranges::find(*data, id, &ChartDataParseItem::id) != data->end();
}

void ChartRankingManager::InitChartSale() {
    const GameConfigFirebase& remote = ConfigManager::Instance().GameConfigsFrb();
    if (!remote.saleSongInChart) return;
    const auto saved = GenericSaveLoad::LoadSavedObject<ChartSaleModel>(SONGCHARTDATA);
    // An equal date means that the saved sales were drawn for this very chart; drawing again would
    // change prices the player has already seen.
    if (saved && saved->last_time_update == last_time) {
        chart_sale_model = *saved;
    } else {
        AddNewChartSaleInWeek();
        Preferences& preferences = ThePreferences();
        preferences.SetInt(CACHE_CHAR_NOTIFY, 0);
        preferences.Save();
    }
    MessageBus::Announce({MessageBusType::ChartNotifySale, {}});
}

void ChartRankingManager::AddNewChartSaleInWeek() {
    chart_sale_model = {};
    const std::vector<float>& sales = ConfigManager::Instance().GameConfigsFrb().listSaleInChart;
    // The model is already cleared here, so without songs or sale values SongInTopChart gives 0
    // for every id. The data must be set before this call, as SetChart does.
    if (data->empty() || sales.empty()) return;
    chart_sale_model.last_time_update = last_time;
    for (const ChartDataParseItem& entry : *data) chart_sale_model.dic_song_sale[entry.id] = TheRandom().Pick(sales);
    GenericSaveLoad::SaveObjectToFile(chart_sale_model, SONGCHARTDATA);
}

}  // namespace game

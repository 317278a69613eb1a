#include "game/analytics/AnalyticsHelper.h"

#include "engine/host/Journal.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

std::string TextOf(const engine::Any& value) {
    if (const auto* text = value.Find<std::string>()) return *text;
    if (const auto* number = value.Find<int>()) return std::to_string(*number);
    if (const auto* number = value.Find<std::int64_t>()) return std::to_string(*number);
    if (const auto* number = value.Find<float>()) return std::to_string(*number);
    if (const auto* number = value.Find<double>()) return std::to_string(*number);
    if (const auto* yes = value.Find<bool>()) return *yes ? "true" : "false";
    return "";
}

}  // namespace

void AnalyticsHelper::LogAnalyticDic(const std::string& event, const AnalyticsParameters& parameters) {
    if (!engine::TheJournal().On()) return;
    std::string line = event;
    for (const auto& [name, value] : parameters) line += " " + name + "=" + TextOf(value);
    engine::TheJournal().Note("analytics", line);
}
void AnalyticsHelper::LogNormalAnalytic(const std::string& event, const std::string& parameter, engine::Any value) {
    LogAnalyticDic(event, {{parameter, std::move(value)}});
}
void AnalyticsHelper::AddFirebaseUserProperties(const std::string& name, const std::string& value) {
    if (engine::TheJournal().On()) engine::TheJournal().Note("analytics", "player " + name + "=" + value);
}
void AnalyticsHelper::LogSongClick(const ConfigSongDataItem& song, const std::string& songMode) {
    LogAnalyticDic("song_click", {{"song_id", song.GetCorrectSongId()}, {"song_mode", songMode}});
}

}  // namespace game

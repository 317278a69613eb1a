#include "game/analytics/AnalyticsHelper.h"

#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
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

std::string Connection() {
    const engine::Network network = engine::TheDevice().network;
    return engine::TypeOf<engine::Network>().Name(static_cast<int>(network));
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
std::deque<std::string>& AnalyticsHelper::UploadLocalContent() {
    static const engine::PerRun<std::deque<std::string>> steps;
    return *steps;
}
void AnalyticsHelper::AddFirebaseUserProperties(const std::string& name, const std::string& value) {
    if (engine::TheJournal().On()) engine::TheJournal().Note("analytics", "player " + name + "=" + value);
}
void AnalyticsHelper::AddFirebaseSegmentTimeEnd() { engine::TheJournal().Note("analytics", "play time ends"); }
void AnalyticsHelper::LogSongClick(const ConfigSongDataItem& song, const std::string& songMode) {
    LogAnalyticDic("song_click", {{"song_id", song.GetCorrectSongId()}, {"song_mode", songMode}});
}

void AnalyticsHelper::LogSongListOTACheck(const std::string& event, bool hasChanged) {
    LogAnalyticDic(event, {{"check", hasChanged ? "1" : "0"}, {"connection", Connection()}});
}
void AnalyticsHelper::LogSongListOTALoadStart(const std::string& event, const std::string& url) {
    LogAnalyticDic(event, {{"url", url}, {"connection", Connection()}});
}
void AnalyticsHelper::LogSongListOTALoadSuccess(const std::string& event, const std::string& url, float duration) {
    const engine::Preferences& preferences = engine::ThePreferences();
    LogAnalyticDic(event, {{"url", url},
                           {"duration", duration},
                           {"connection", Connection()},
                           {"af_c_id", preferences.Text("TRACKING_REFERER_CAMPAIGN_ID")},
                           {"campaign", preferences.Text("REFERER_CAMPAIGN")}});
}
void AnalyticsHelper::LogAlbumOTALoadSuccess(const std::string& url, float duration) {
    LogAnalyticDic("album_ota_load_end", {{"url", url}, {"duration", duration}, {"connection", Connection()}});
}
void AnalyticsHelper::LogSongListFallback(const std::string& failedURL, const std::string& fallbackURL,
                                          const std::string& reason, std::int64_t errorCode) {
    LogAnalyticDic("load_songlist_fallback", {{"failed_url", failedURL},
                                              {"fallback_url", fallbackURL},
                                              {"connection", Connection()},
                                              {"reason", reason},
                                              {"error_code", errorCode}});
}

}  // namespace game

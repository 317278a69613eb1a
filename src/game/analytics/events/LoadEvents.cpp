// How loading goes: the app, songs, themes, and sheets fetched over the air.
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/utilities/Guid.h"
#include "game/player/GlobalService.h"
#include "game/sdk/database/SQLiteDBCleaner.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

// The names of the LoadingTypes.
constexpr const char* kLoadingTypes[] = {"first_install_loading",   "initial_loading",      "song_select_loading",
                                         "result_songlist_loading", "result_retry_loading", "result_nextsong_loading",
                                         "result_unidentify"};

std::string& LoadingSession() { return GlobalService::Instance().currentSessionSongLoading; }

const char* InternetStatus() {
    switch (engine::TheDevice().network) {
        case engine::Network::None: return "Offline";
        case engine::Network::Mobile: return "DataNetwork";
        default: return "Wifi";
    }
}

// The last part of the id in capitals: "themes/neon/city" becomes CITY.
std::string ShortThemeId(const std::string& id) {
    const std::size_t slash = id.rfind('/');
    return slash == id.npos || slash + 1 == id.size() ? id : engine::ToUpper(id.substr(slash + 1));
}

}  // namespace

void AnalyticsHelper::LogLoadingResult(LoadingType loadingType, Text songID, Text songName, float time, Text result,
                                       Text errorID) {
    AnalyticsParameters parameters{{"loading_type", kLoadingTypes[static_cast<int>(loadingType)]},
                                   {"song_id", songID},
                                   {"song_name", songName},
                                   {"time", time},
                                   {"internet_status", InternetStatus()},
                                   {"result", result}};
    if (!errorID.empty()) parameters.Add("error_id", errorID);
    if (!LoadingSession().empty()) parameters.Add("loading_session_id", LoadingSession());
    if (loadingType == LoadingType::initial_loading) {
        parameters.Add("sqlite_size_kb", SQLiteDBCleaner::GetDBFileSizeInKB());
    }
    constexpr const char* kFired = "is_fired_FN_loading_result";
    const bool isFirst = !engine::ThePreferences().Bool(kFired);
    engine::ThePreferences().SetBool(kFired, true);
    LogAnalyticDic(isFirst ? "FN_loading_result" : "loading_result", std::move(parameters));
}

void AnalyticsHelper::LogGameSessionLoadingEvent(Text event, AnalyticsParameters pairs) {
    if (LoadingSession().empty()) LoadingSession() = NewGuid();
    pairs["loading_session_id"] = LoadingSession();
    LogPairs(event, std::move(pairs));
}
void AnalyticsHelper::ResetGameSessionLoadingEvent() { LoadingSession().clear(); }

void AnalyticsHelper::LogLoadingSongResultTimeOut(const ConfigSongDataItem* song, Text popupInfo, Text failReason) {
    if (!song) return;
    LogAnalyticDic("loading_song_result_fail", {{"fail_reason", failReason},
                                                {"song_id", song->id},
                                                {"song_name", song->songName},
                                                {"popup_info", popupInfo},
                                                {"song_mode", GetModeLog(*song)}});
    StoreSongForceCloseParams();
}

void AnalyticsHelper::LogSongListOTACheck(Text event, bool hasChanged) {
    LogAnalyticDic(event, {{"check", hasChanged ? "1" : "0"}, {"connection", OnlineStatus()}});
}
void AnalyticsHelper::LogSongListOTALoadStart(Text event, Text url) {
    LogAnalyticDic(event, {{"url", url}, {"connection", OnlineStatus()}});
}
void AnalyticsHelper::LogSongListOTALoadSuccess(Text event, Text url, float duration) {
    const engine::Preferences& preferences = engine::ThePreferences();
    LogAnalyticDic(event, {{"url", url},
                           {"duration", duration},
                           {"connection", OnlineStatus()},
                           {"af_c_id", preferences.Text("TRACKING_REFERER_CAMPAIGN_ID")},
                           {"campaign", preferences.Text("REFERER_CAMPAIGN")}});
}
void AnalyticsHelper::LogSongListFallback(Text failedURL, Text fallbackURL, Text reason, std::int64_t errorCode) {
    LogAnalyticDic("load_songlist_fallback", {{"failed_url", failedURL},
                                              {"fallback_url", fallbackURL},
                                              {"connection", OnlineStatus()},
                                              {"reason", reason},
                                              {"error_code", errorCode}});
}
void AnalyticsHelper::LogAlbumOTALoadSuccess(Text url, float duration) {
    LogAnalyticDic("album_ota_load_end", {{"url", url}, {"duration", duration}, {"connection", OnlineStatus()}});
}

void AnalyticsHelper::LogThemeLoadingSuccess(Text themeId, float duration, Text status) {
    LogPairs("theme_loading_success",
             {{"theme_id", ShortThemeId(themeId)}, {"duration", duration}, {"status", status}});
}
void AnalyticsHelper::LogThemeLoadingFail(Text themeId, float duration, Text reason, float currentPercent) {
    LogPairs("theme_loading_fail", {{"theme_id", ShortThemeId(themeId)},
                                    {"duration", duration},
                                    {"reason", reason},
                                    {"current_percent", currentPercent}});
}
void AnalyticsHelper::LogTutorialLoadingFail(Song song, Text message) {
    LogPairs("tutorial_loading_fail", {{"song_id", song.id}, {"song_name", song.songName}, {"message", message}});
}

}  // namespace game

#include "game/sdk/playback/Session.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/utilities/Guid.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
Session::Session(const ConfigSongDataItem& song)
    : GUID(NewGuid()), url_(song.GetAudioUrl()), songName_(song.songName) {}

void Session::Log(const char* event, const char* why, const std::string& reason) const {
    const double now = position ? position() : 0;
    AnalyticsHelper::LogAnalyticDic(event, {{"playback_session_GUID", GUID},
                                            {"content_URL", url_},
                                            {"playback_position", static_cast<int>(now * 1000)},
                                            {"song_name", songName_},
                                            {why, reason}});
}
void Session::LogStart(const std::string& startType) const {
    Log("content_playback_session_start", "start_type", startType);
}
void Session::LogEnd(const std::string& reason) const { Log("content_playback_session_end", "end_reason", reason); }
void Session::Stop(const std::string& reason) {
    if (!std::exchange(isOver_, true)) LogEnd(reason);
}

}  // namespace game

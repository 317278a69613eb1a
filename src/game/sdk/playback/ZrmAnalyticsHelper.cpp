#include "game/sdk/playback/ZrmAnalyticsHelper.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/player/GlobalService.h"

namespace game {

static void Log(const char* event, AnalyticsParameters pairs) {
    if (GlobalService::Instance().playmode == GAME_PLAY_MODE::NORMAL)
        AnalyticsHelper::LogPairs(event, std::move(pairs));
}

void ZrmAnalyticsHelper::GetMp3Fail(const std::string& songName, const std::string& reason) {
    Log("get_mp3_fail", {{"song_name", songName}, {"reason", reason}});
}
void ZrmAnalyticsHelper::GetMIDIFail(const std::string& songName, const std::string& reason) {
    Log("get_midi_fail", {{"song_name", songName}, {"reason", reason}});
}
void ZrmAnalyticsHelper::SongClick(const std::string& songName, const std::string& unlockType,
                                   const std::string& location) {
    Log("song_click", {{"song_name", songName}, {"unlock_type", unlockType}, {"location", location}});
}

}  // namespace game

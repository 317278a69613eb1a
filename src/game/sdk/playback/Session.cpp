#include "game/sdk/playback/Session.h"

#include "game/kit/utilities/Guid.h"
#include "game/sdk/playback/AnalyticsTrackingPlayback.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

Session::Session(const ConfigSongDataItem& song) : GUID(NewGuid()), url_(song.urlNoteData), songName_(song.songName) {}

void Session::LogStart(const std::string& startType) const {
    AnalyticsTrackingPlayback::Log_Session_Start(*this, startType);
}
void Session::LogEnd(const std::string& reason) const { AnalyticsTrackingPlayback::Log_Session_End(*this, reason); }
void Session::Pause(const std::string& reason) const { AnalyticsTrackingPlayback::Log_SessionPause(*this, reason); }
void Session::Resume(const std::string& reason) const { AnalyticsTrackingPlayback::Log_SessionResume(*this, reason); }
void Session::Stop(const std::string& reason) {
    if (!std::exchange(isOver_, true)) LogEnd(reason);
}

}  // namespace game

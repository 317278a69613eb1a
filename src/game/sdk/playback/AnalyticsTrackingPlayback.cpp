/*
 * Reports the stages of a playback session as analytics events. All go through one helper, which
 * adds the session's identity, position and song to the single parameter that differs, a start
 * type, a reason or a threshold.
 */
#include "game/sdk/playback/AnalyticsTrackingPlayback.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/sdk/playback/Session.h"

namespace game {

static void Log(const Session& session, const std::string& event, const char* name, engine::Any value) {
    const auto milliseconds = [&](double seconds) {  // the event of the start has always had them as text
        // Fractions of a millisecond are cut off, not rounded: 1.2509 seconds give 1250, which is
        // the text "1250" for the start and a number for the other events.
        const int whole = static_cast<int>(seconds * 1000);
        return event == "start" ? engine::Any(std::to_string(whole)) : whole;
    };
    // The event's name is put together here, so the short names passed below are part of what is
    // reported, and the "start" compared above has to match.
    AnalyticsHelper::LogPairs("content_playback_session_" + event,
                              {{"playback_session_GUID", session.GUID},
                               {"content_URL", session.ContentUrl()},
                               {"playback_position", milliseconds(session.PlaybackPosition())},
                               {"playback_start_offset", milliseconds(session.startOffset)},
                               {"song_name", session.SongName()},
                               {name, std::move(value)}});
}

void AnalyticsTrackingPlayback::Log_Session_Start(const Session& session, const std::string& startType) {
    Log(session, "start", "start_type", startType);
}
void AnalyticsTrackingPlayback::Log_Session_End(const Session& session, const std::string& reason) {
    Log(session, "end", "end_reason", reason);
}
void AnalyticsTrackingPlayback::Log_SessionPause(const Session& session, const std::string& reason) {
    Log(session, "pause", "pause_reason", reason);
}
void AnalyticsTrackingPlayback::Log_SessionResume(const Session& session, const std::string& reason) {
    Log(session, "resume", "resume_reason", reason);
}
// The level is passed as a number, unlike the types and reasons of the other events, which are
// text.
void AnalyticsTrackingPlayback::Log_ThresholdHit(const Session& session, int threshold) {
    Log(session, "threshold_hit", "threshold_level", threshold);
}

}  // namespace game

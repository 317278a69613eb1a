#pragma once
#include "engine/base/Prelude.h"

namespace game {

class Session;

// Tells analytics how a song is heard.
struct AnalyticsTrackingPlayback {
    static void Log_Session_Start(const Session& session, const std::string& startType);
    static void Log_Session_End(const Session& session, const std::string& reason);
    static void Log_SessionPause(const Session& session, const std::string& reason);
    static void Log_SessionResume(const Session& session, const std::string& reason);
    static void Log_ThresholdHit(const Session& session, int threshold);  // milliseconds heard
};

}  // namespace game

#pragma once
#include "game/analytics/AnalyticsHelper.h"

namespace game {

// Sends what went wrong for a player to analytics.
struct ReportLogService {
    static void LogDebug(const std::string& message) { Log("LogNormal", message); }
    static void LogWarning(const std::string& message) { Log("LogWarning", message); }
    static void LogError(const std::string& message) { Log("LogError", message); }
    static void LogException(const std::string& message) { Log("LogException", message); }

private:
    static void Log(const char* event, const std::string& message) {
        AnalyticsHelper::LogNormalAnalytic(event, "Message", message);
    }
};

}  // namespace game

/*
 * Sends the launch time and a stored frame-rate record as events, with the device's model and
 * system added by LogWithDevice. Each tracker has a flag that lets its work happen once.
 * FPSTracker::Init reads the record's text from the preferences, parses it with FromString, logs
 * it and deletes it, so the next run does not report it again. FromString and ToString share one
 * text layout and must be changed together.
 */
#include "game/analytics/PerformanceTrackers.h"

#include "engine/base/text/Format.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "game/analytics/AnalyticsHelper.h"

namespace game {
namespace {

constexpr const char* kStoredRecord = "PREF_FPS_TRACKER_DATA";

void LogWithDevice(const char* event, AnalyticsParameters parameters) {
    parameters.Add("device_name", engine::TheDevice().model);
    parameters.Add("device_os_version", engine::TheDevice().system);
    AnalyticsHelper::LogRegisteredEvents(event, std::move(parameters));
}

// Uses the same separator as the record itself, so in ToString the drop times simply become
// further parts of the text.
std::string Joined(const std::vector<float>& times) {
    std::vector<std::string> texts;
    for (const float time : times) texts.push_back(engine::FormatNumber(time));
    return engine::Join(texts, ";");
}

}  // namespace

void LaunchTimeTracker::LogLaunchTime() {
    // Sets the flag and tests its old value in one step, so a second call ends here.
    if (std::exchange(isLog_, true)) return;
    LogWithDevice("app_launch_time", {{"time", static_cast<float>(engine::TheClock().Real())}});
}

// For example, "60;62;30;120;home;2;5;9" gives an average of 60, a highest of 62, a lowest of 30,
// a duration of 120, the context "home" and 2 drops, at 5 and 9.
FPSTrackerData FPSTrackerData::FromString(std::string_view text) {
    FPSTrackerData data;
    if (engine::Trim(text).empty()) return data;
    const std::vector<std::string> parts = engine::Split(text, ";");
    std::size_t next = 0;
    // Takes the next part into the field and tells whether that worked. On failure the field keeps
    // its default.
    const auto read = [&]<class T>(T& field) {
        if (next == parts.size()) return false;
        const std::string& part = parts[next++];
        if constexpr (std::is_same_v<T, std::string>) field = part;
        else if (const auto number = engine::ParseNumber<T>(part)) field = *number;
        else return engine::Log("FPSTrackerData FromString error: \"" + part + "\" is no number"), false;
        return true;
    };
    // The chain stops at the first failure, and its order is the order of the text, so the fields
    // after a bad part keep their defaults.
    const bool isWhole = read(data.avgFPS) && read(data.highestFPS) && read(data.lowestFPS) && read(data.duration) &&
                         read(data.gameContext) && read(data.fpsDropCount);
    // Reads no more times than the drop count states; surplus parts are ignored, and a count of
    // zero or less reads none.
    for (float time = 0; isWhole && std::ssize(data.fpsTimesDropped) < data.fpsDropCount && read(time);) {
        data.fpsTimesDropped.push_back(time);
    }
    return data;
}

// The context is written as it is, so it must not contain ";", which would shift every part after
// it when the text is read back.
std::string FPSTrackerData::ToString() const {
    return Joined({avgFPS, highestFPS, lowestFPS, duration}) + ";" + gameContext + ";" + std::to_string(fpsDropCount) +
           (fpsTimesDropped.empty() ? "" : ";" + Joined(fpsTimesDropped));
}

void FPSTracker::Init() {
    const std::string stored = engine::ThePreferences().Text(kStoredRecord);
    // The exchange comes first in the condition, so the flag is set even when no record is stored.
    if (std::exchange(isInit_, true) || stored.empty()) return;
    const FPSTrackerData data = FPSTrackerData::FromString(stored);
    AnalyticsParameters parameters{{"avg_fps", data.avgFPS},
                                   {"highest_fps", data.highestFPS},
                                   {"lowest_fps", data.lowestFPS},
                                   {"fps_drop_count", data.fpsDropCount}};
    if (data.fpsDropCount > 0) parameters.Add("fps_times_dropped", Joined(data.fpsTimesDropped));
    parameters.Add("duration", data.duration);
    parameters.Add("game_context", data.gameContext);
    // A record without a context is deleted below without being sent. That includes a text that
    // breaks off or fails to parse before its fifth part.
    if (!data.gameContext.empty()) LogWithDevice("full_duration_fps_calculated", std::move(parameters));
    engine::ThePreferences().Delete(kStoredRecord);
    // Writes the deletion out, so that the record is not found again by the next run.
    engine::ThePreferences().Save();
}

}  // namespace game

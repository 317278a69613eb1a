#include "game/content/telemetry/LogService.h"

#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "game/content/Utils.h"
#include "platform/analytics/AnalyticsKits.h"

namespace game::zrm {
namespace {

constexpr std::size_t kLongestName = 40, kLongestValue = 100, kMostParameters = 25;

void Add(Fields& parameters, const Fields& fields) {
    using Is = engine::Argument::Is;
    for (auto [key, value] : fields) {
        if (key.size() > kLongestName) {
            ZrmDebug::Error(
                engine::Format("FirebaseAnalytics the length of parameter name must be <= 40. Param: {0}, length: {1}",
                               key, key.size()));
        }
        if (value.is == Is::Bool) value = value.whole ? "True" : "False";
        if (value.is == Is::None || (value.is == Is::Text && value.text.empty())) continue;
        if (const std::size_t length = engine::TextLength(value.text); length > kLongestValue) {
            ZrmDebug::Warning(engine::Format(
                "FirebaseAnalytics The length of value must be <= 100. Key: {0}, length of value: {1}", key, length));
        } else {
            parameters.emplace_back(std::move(key), std::move(value));
        }
    }
}

}  // namespace

void LogService::Log(const std::string& event, const Fields& fields) const {
    ZrmDebug::Log("Send analytics log, event name : " + event);
    if (event.size() > kLongestName) {
        ZrmDebug::Error(
            engine::Format("FirebaseAnalytics the length of event name must be <= 40. Event name: {0}, length: {1}",
                           event, event.size()));
    }
    if (!isEnabled) return;
    Fields parameters{{"device_ts", Utils::NowMilliseconds()}, {"event_name", event}};
    for (const Fields& more : {fields, SDKInfo(), DeviceInfo(), ApplicationInfo()}) Add(parameters, more);
    if (parameters.size() > kMostParameters) {
        ZrmDebug::Warning("FirebaseAnalytics parameter count must be <= 25, count: " +
                          std::to_string(parameters.size()));
    }
    platform::AnalyticsKit::LogEvent(event, parameters);
}

void LogService::SendEventSong(const std::string& event, const std::string& songId, int level,
                               const std::string& unlock, std::optional<int> playtime) const {
    Log(event, {{"content_id", "[]"},
                {"level", level},
                {"playtime", playtime ? *playtime : engine::Argument()},
                {"song_id", songId},
                {"unlock", unlock}});
}

void LogService::SetFireBaseProperty_UserTovId(const std::string& userId) const {
    if (isEnabled) platform::AnalyticsKit::SetUserProperty("tov_id", userId);
    else ZrmDebug::Warning("Please Enable Firebase Analytics");
}

std::string LogService::DownloadSpeed(std::int64_t bytes, std::int64_t milliseconds) {
    const double speed =
        milliseconds < 1 ? 0 : static_cast<double>(bytes) / 1024 * 1000 / static_cast<double>(milliseconds);
    return engine::FormatNumber(speed, "F2") + "KB/s";
}

}  // namespace game::zrm

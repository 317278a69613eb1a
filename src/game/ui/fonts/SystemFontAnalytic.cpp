#include "game/ui/fonts/SystemFontAnalytic.h"

#include "game/analytics/AnalyticsHelper.h"

namespace game {
namespace {

AnalyticsParameters About(const std::string& language) {
    return {{"language", language}, {"platform", std::string("Android")}};
}

}  // namespace

void SystemFontAnalytic::LogStart(const std::string& language, int fontCount) {
    AnalyticsParameters parameters = About(language);
    parameters.Add("font_count", fontCount);
    AnalyticsHelper::LogEventWithAccummulatedUpdate("system_font_load_start", std::move(parameters));
}

void SystemFontAnalytic::LogResult(const std::string& language, const std::string& fontName, bool isSuccess,
                                   double seconds, const std::string& reason) {
    AnalyticsParameters parameters = About(language);
    parameters.Add("font_name", fontName);
    parameters.Add("result", std::string(isSuccess ? "success" : "fail"));
    parameters.Add("duration_ms", static_cast<std::int64_t>(seconds * 1000));
    parameters.Add("reason", reason);
    AnalyticsHelper::LogEventWithAccummulatedUpdate("system_font_load_result", std::move(parameters));
}

}  // namespace game

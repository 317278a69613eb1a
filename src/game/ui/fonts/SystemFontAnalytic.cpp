/*
 * Builds the two events of a font search, one when it starts and one for each result, and passes
 * them on to the analytics helper. Both begin with the same language and platform parameters,
 * which About supplies. About also enters the event names in the whitelist.
 */
#include "game/ui/fonts/SystemFontAnalytic.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"

namespace game {
namespace {

constexpr const char* kStart = "system_font_load_start";
constexpr const char* kResult = "system_font_load_result";

AnalyticsParameters About(const std::string& language) {
    // Done on the way to each event, so the names are in the whitelist before either event is
    // logged, whichever comes first.
    MyFireBaseAnalytic::Instance().Whitelist.insert({kStart, kResult});
    return {{"language", language}, {"platform", std::string("Android")}};
}

}  // namespace

void SystemFontAnalytic::LogStart(const std::string& language, int fontCount) {
    AnalyticsParameters parameters = About(language);
    parameters.Add("font_count", fontCount);
    AnalyticsHelper::LogEventWithAccummulatedUpdate(kStart, std::move(parameters));
}

void SystemFontAnalytic::LogResult(const std::string& language, const std::string& fontName, bool isSuccess,
                                   double seconds, const std::string& reason) {
    AnalyticsParameters parameters = About(language);
    parameters.Add("font_name", fontName);
    parameters.Add("result", std::string(isSuccess ? "success" : "fail"));
    // Whole milliseconds, with the rest cut off: 1.2345 seconds are reported as 1234.
    parameters.Add("duration_ms", static_cast<std::int64_t>(seconds * 1000));
    parameters.Add("reason", reason);
    AnalyticsHelper::LogEventWithAccummulatedUpdate(kResult, std::move(parameters));
}

}  // namespace game

/*
 * Turns the steps in the life of an in-game message or a local notification into named analytics
 * events. Each function builds the parameters of one event, with the id in all of them, and passes
 * them to Log, the single way out to AnalyticsHelper. Times are made into text by TimeOf first.
 */
#include "game/liveops/popups/CommunicationEventTracking.h"

#include "engine/base/DateTime.h"
#include "engine/base/text/Text.h"
#include "game/analytics/AnalyticsHelper.h"

namespace game {

namespace {

void Log(const std::string& event, AnalyticsParameters parameters) {
    AnalyticsHelper::LogEventWithAccummulatedUpdate(event, std::move(parameters));
}

// Divides as a double, so the part below a second reaches FromUnix: 1500 becomes 1.5, not 1.
std::string TimeOf(std::int64_t milliseconds) {
    return engine::DateTime::FromUnix(static_cast<double>(milliseconds) / 1000).ToText();
}

}  // namespace

using Tracking = CommunicationEventTracking;

void Tracking::LogIngamePopupImpression(const std::string& popupId, const std::string& location) {
    Log("igpopup_imp", {{"id", popupId}, {"location", location}});
}
void Tracking::LogIngamePopupClick(const std::string& popupId, const std::string& action) {
    Log("igpopup_click", {{"id", popupId}, {"action", action}});
}
void Tracking::LogIngamePopupClose(const std::string& popupId) { Log("igpopup_close", {{"id", popupId}}); }
void Tracking::LogIngamePopupReady(const std::string& popupId) { Log("igpopup_ready", {{"id", popupId}}); }
void Tracking::LogNotificationReceive(const std::string& notificationId) {
    Log("ln_receive", {{"id", notificationId}});
}
void Tracking::LogNotificationClick(const std::string& notificationId) { Log("ln_click", {{"id", notificationId}}); }

void Tracking::LogNotificationOpen(const std::string& notificationId, const std::string& action) {
    // Trimming serves the check alone; an id with spaces around it is sent as it stands.
    if (!engine::Trim(notificationId).empty()) Log("ln_open", {{"id", notificationId}, {"action", action}});
}

void Tracking::LogNotificationReady(const std::string& notificationId, std::int64_t expectedShowTimeUnix) {
    Log("ln_ready", {{"id", notificationId}, {"time", TimeOf(expectedShowTimeUnix)}});
}

// The time is written as in ln_ready, so the same expectedShowTimeUnix gives the same text in both
// events.
void Tracking::LogNotificationNotShow(const std::string& notificationId, std::int64_t expectedShowTimeUnix,
                                      const std::string& reason) {
    Log("ln_not_show", {{"id", notificationId}, {"time", TimeOf(expectedShowTimeUnix)}, {"reason", reason}});
}

}  // namespace game

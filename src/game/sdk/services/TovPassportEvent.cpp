#include "game/sdk/services/TovPassportEvent.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/files/Preferences.h"
#include "game/kit/utilities/Guid.h"
#include "game/sdk/services/EventGateway.h"

namespace game {
namespace {

EventGateway* Gateway() { return TovSDK::GetService<EventGateway>(); }

void Log(const char* event, const AnalyticsParameters& more = {}) {
    EventGateway* gateway = Gateway();
    if (!gateway) return;
    const auto now = engine::ParseNumber<std::int64_t>(EventGateway::GetMicrosecond()).value_or(0);
    AnalyticsParameters parameters{{"session_id", gateway->SessionId()}, {"timestamp_micros", now}};
    for (const auto& [key, value] : more) parameters[key] = value;
    gateway->LogEvent(event, parameters);
}

}  // namespace

void TovPassportEvent::LogFirstTimeOpen() {
    if (engine::ThePreferences().Has(EventGateway::FIRST_OPEN_KEY)) return;
    Log("first_time_open");
    engine::ThePreferences().SetText(EventGateway::FIRST_OPEN_KEY, "FIRST_OPEN");
}
void TovPassportEvent::LogAppOpen() { Log("app_open"); }
void TovPassportEvent::LogAppClose() {
    const auto last = Gateway() ? Gateway()->LastSession() : std::nullopt;
    if (last) Log("app_close", {{"session_id", last->id}, {"timestamp_micros", last->microseconds}});
}
void TovPassportEvent::LogLoginSocial() { Log("login_social"); }
void TovPassportEvent::LogLogoutSocial() { Log("logout_social", {{"event_id", NewGuid()}}); }
void TovPassportEvent::PauseApp() {
    if (EventGateway* gateway = Gateway()) gateway->PauseApp();
}

}  // namespace game

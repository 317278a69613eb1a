#include "game/sdk/services/EventGateway.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "engine/host/Journal.h"
#include "game/analytics/AnalyticsValues.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/utilities/Guid.h"
#include "game/sdk/services/TovPassport.h"
#include "platform/analytics/AnalyticsKits.h"

namespace game {
namespace {

using engine::ThePreferences;

constexpr const char *kPauseTime = "tov_pause_ms", *kLastSession = "tov_last_session_id";  // the time in microseconds

// Which of the values an event has. Within a family each adds to the one before.
enum class Share : std::uint8_t { None, AdRequest, AdShow, VideoShow, Revive, Song, SongEnd, SongResult, SongFail };
using enum Share;

struct Definition {
    const char* name;
    Share share;
};
// In the order of StandardEvent.
// clang-format off
constexpr Definition kEvents[] = {
    {"fullads_request", AdRequest}, {"fullads_request_failed", AdRequest}, {"fullads_request_success", AdRequest},
    {"fullads_show_ready", AdShow}, {"fullads_show_notready", AdShow}, {"fullads_show", AdShow},
    {"fullads_show_failed", AdShow}, {"fullads_finish", AdShow}, {"fullads_click", AdShow},
    {"videoads_show_ready", VideoShow}, {"videoads_show_notready", VideoShow}, {"videoads_show", VideoShow},
    {"videoads_show_failed", VideoShow}, {"videoads_finish", VideoShow}, {"videoads_click", VideoShow},
    {"bannerads_request", None}, {"bannerads_request_failed", None}, {"bannerads_request_success", None},
    {"bannerads_ready", None}, {"bannerads_not_ready", None}, {"bannerads_show", None}, {"bannerads_click", None},
    {"song_start", Song}, {"song_end", SongEnd}, {"song_result", SongResult}, {"song_fail", SongFail},
    {"song_revive", Revive}, {"song_revive_impression", Revive}, {"song_impression", Song}, {"song_click", Song},
    {"song_ap", Song}, {"song_unlock", Song}, {"me_start", Song}, {"me_result", SongResult},
};
// clang-format on
static_assert(std::size(kEvents) == static_cast<std::size_t>(StandardEvent::MeResult) + 1);

void Append(AnalyticsParameters& parameters, const AnalyticsParameters& more) {
    for (const auto& [key, value] : more) parameters.Add(key, value);  // throws for a key that is there
}

AnalyticsParameters OwnParameters(Share share, const StandardValues& v) {
    AnalyticsParameters own;
    const auto add = [&](bool isWanted, const AnalyticsParameters& more) {
        if (isWanted) Append(own, more);
    };
    const bool isOfSong = share >= Revive;
    add(isOfSong, {{"ep_song_zrm_id", v.songZRMId},
                   {"ep_song_name", v.songName},
                   {"ep_song_mode", v.songMode},
                   {"ep_song_order", v.songOrder},
                   {"ep_song_unlock_type", v.songUnlockType},
                   {"ep_song_play_type", v.songPlayType}});
    add(share != None, {{"ep_connection", v.connection}});
    add(share != None && share != Revive, {{"ep_location", v.location}, {"ep_accumulated_count", v.accumulatedCount}});
    add(share == AdShow || share == VideoShow,
        {{"ep_song_zrm_id", v.songZRMId}, {"ep_song_name", v.songName}, {"ep_song_unlock_type", v.songUnlockType}});
    add(share == VideoShow, {{"ep_reward", v.reward}});
    add(share == SongEnd, {{"ep_song_playtime", v.songPlayTime}});
    add(share >= SongResult, {{"ep_song_progress", v.songProgress},
                              {"ep_song_score", v.songScore},
                              {"ep_song_playtime", v.songPlayTime},
                              {"ep_song_last_note", v.songLastNote},
                              {"ep_song_playtime_midi", v.songPlayTimeMIDI},
                              {"ep_currency_earned", v.currencyEarned}});
    add(share == SongFail, {{"ep_obstacle_type", v.obstacleType}, {"ep_able_to_revive", v.ableToRevive}});
    return own;
}

AnalyticsParameters Envelope(const std::string& event) {
    return {{"event_name", event},
            {"event_date", EventGateway::ChangeDateFormat(engine::DateTime::Now())},
            {"event_timestamp", EventGateway::GetMicrosecond()},
            {"ep_tov_device_id", ThePreferences().Text(TovPassport::TOV_DEVICE_ID_KEY)},
            {"ep_tov_id", ThePreferences().Text(TovPassport::TOV_ID_KEY)},
            {"ep_event_id", NewGuid()}};
}

std::string AnalyticsAppId() { return engine::TheSettings().Text("analytics.app_id"); }

// What is not known has no value.
AnalyticsParameters Identity() {
    const TovPassport* passport = TovSDK::GetService<TovPassport>();
    const auto of = [&](std::string TovPassport::* field) {
        return passport ? engine::Any(passport->*field) : nullptr;
    };
    const bool isLocated = passport && passport->LOCATION;
    return {{"ep_idfv", nullptr},
            {"ep_idfa", nullptr},
            {"ep_android_id", of(&TovPassport::ANDROID_ID)},
            {"ep_gaid", of(&TovPassport::GAID)},
            {"ep_appsflyer_id", platform::AttributionKit::InstallId()},
            {"ep_firebase_instance_id", nullptr},
            {"ep_firebase_app_id", AnalyticsAppId()},
            {"ep_ip_address", of(&TovPassport::IPADDRESS)},
            {"ep_country", of(&TovPassport::COUNTRY)},
            {"ep_lat", isLocated ? engine::Any(passport->LOCATION->lat) : nullptr},
            {"ep_lon", isLocated ? engine::Any(passport->LOCATION->lon) : nullptr}};
}

std::int64_t Microseconds() { return (engine::DateTime::UtcNow() - engine::DateTime::FromUnix(0)).ticks / 10; }

}  // namespace

std::string EventGateway::GetMicrosecond() { return std::to_string(Microseconds()); }
std::string EventGateway::ChangeDateFormat(engine::DateTime date) {
    return std::to_string(date.Year()) + date.ToText("MMdd");
}

void EventGateway::Log(StandardEvent event, const StandardValues& values,
                       const AnalyticsParameters& customParams) const {
    const Definition& definition = kEvents[static_cast<std::size_t>(event)];
    AnalyticsParameters parameters = OwnParameters(definition.share, values);
    Append(parameters, Envelope(definition.name));
    Append(parameters, customParams);
    LogEvent(definition.name, parameters);
}

void EventGateway::LogEvent(const std::string& eventName, const AnalyticsParameters& parameters) const {
    if (EnableSendEvent && engine::TheJournal().On())
        engine::TheJournal().Note("gateway", eventName + " " + ToJsonText(parameters));
}

const std::string& EventGateway::SessionId() {
    if (sessionId_.empty()) sessionId_ = std::to_string(Microseconds() / 1'000'000);
    return sessionId_;
}

void EventGateway::LogOfPassport(const std::string& event) { LogOfPassport(event, SessionId(), Microseconds()); }
void EventGateway::LogOfPassport(const std::string& event, const std::string& sessionId,
                                 std::int64_t microseconds) const {
    AnalyticsParameters parameters{{"ep_session_id", sessionId}, {"ep_timestamp_micros", microseconds}};
    Append(parameters, Envelope(event));
    Append(parameters, Identity());
    LogEvent(event, parameters);
}

void EventGateway::LogAppFirstOpen() {
    if (ThePreferences().Has(FIRST_OPEN_KEY)) return;
    LogOfPassport("first_time_open");
    ThePreferences().SetText(FIRST_OPEN_KEY, "FIRST_OPEN");
}

std::optional<EventGateway::ClosedSession> EventGateway::LastSession() {
    std::string id = ThePreferences().Text(kLastSession);
    const auto pausedAt = engine::ParseNumber<std::int64_t>(ThePreferences().Text(kPauseTime));
    return pausedAt && id != SessionId() ? std::optional<ClosedSession>({std::move(id), *pausedAt}) : std::nullopt;
}

void EventGateway::LogAppClose() {
    if (const auto last = LastSession()) LogOfPassport("app_close", last->id, last->microseconds);
}

void EventGateway::PauseApp() {
    ThePreferences().SetText(kPauseTime, GetMicrosecond());
    ThePreferences().SetText(kLastSession, SessionId());
    ThePreferences().Save();
}

const AnalyticsParameters& EventGateway::AppInfo() {
    if (appInfo_.empty()) {
        const GameInfo& game = Singleton::GameInfo();
        appInfo_ = {{"id", game.BundleId},
                    {"firebase_app_id", AnalyticsAppId()},
                    {"install_source", ""},
                    {"version", game.Version}};
    }
    return appInfo_;
}

AnalyticsParameters EventGateway::DeviceInfo() {
    const engine::Device& device = engine::TheDevice();
    const engine::DateTime now = engine::DateTime::UtcNow();
    return {{"mobile_model_name", device.model},
            {"mobile_os_hardware_model", device.processor},
            {"operating_system", "Android"},
            {"operating_system_version", device.system},
            {"advertising_id", nullptr},
            {"language", nullptr},
            {"is_limited_ad_tracking", nullptr},
            {"time_zone_offset_seconds", (now.ToLocal().ticks - now.ticks) / engine::TimeSpan::FromSeconds(1).ticks}};
}

void EventGateway::SetInstallSource(const std::string& installSource) {
    AppInfo();
    appInfo_["install_source"] = installSource;
}

}  // namespace game

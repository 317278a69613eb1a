/*
 * Turns a time told by the server into a running clock. SaveCurrentTimeServer keeps that time as
 * UTC beside a reading of the real-time clock, and the getters add the seconds that have passed
 * since. SyncTimeServerProcess asks the cloud function and hands its answer to the same method,
 * while AutoSyncTime limits how often that happens. Before a valid time is stored, the getters use
 * the device's clock, except the USA one, which gives the start of 1970.
 */
#include "game/player/ServerTime.h"

#include "engine/base/json/Json.h"
#include "engine/time/Clock.h"
#include "engine/time/Task.h"
#include "game/config/ConfigManager.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/app/GameConfigModel.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/CloudResults.h"
#include "game/social/ParseCloudClient.h"

namespace game {
namespace {

const engine::DateTime kUnixStart = engine::DateTime::FromUnix(0);

engine::TimeSpan ZoneNow() {
    const engine::DateTime now = engine::DateTime::UtcNow();  // one reading: the difference is cut to seconds
    return now.ToLocal() - now;
}

// In milliseconds since 1970. No clock is set to what lies beyond the year 9000: the calendar would soon end.
bool IsTime(std::int64_t milliseconds) { return milliseconds >= 1 && milliseconds < 221'845'392'000'000; }

// 0 when the answer holds none.
std::int64_t TimeIn(const CloudResultData& answer) {
    SyncTimeResult result;
    if (answer.code != 0 || !engine::ReadJson(result, answer.result).empty()) return 0;
    // 0 lies outside what IsTime accepts, so a refused or unreadable answer leaves the clock as it
    // was.
    return result.result_code == 1 ? result.server_time : 0;
}

}  // namespace

void ServerTime::SaveCurrentTimeServer(std::int64_t milliseconds) {
    if (!IsTime(milliseconds)) return;
    isGetTimeServer_ = true;
    // This also sets utcTime_. The real-time reading taken next belongs to the same moment,
    // because SinceSync is later added to that value.
    const engine::DateTime local = UnixTimeToDateTime(milliseconds);
    realTimeSinceSync_ = engine::TheClock().RealWithSleep();
    PlayerDataService& player = PlayerDataService::Instance();
    player.SetCurrentGameTimeSyncData(local.ticks);
    player.GetPlayerData().NeedSaveOnly();
    OnUpdateTimeServer();
}

engine::DateTime ServerTime::UnixTimeToDateTime(std::int64_t milliseconds) {
    // The division drops the milliseconds: 1'700'000'000'999 becomes 1'700'000'000 seconds. The
    // result replaces utcTime_, the base of the UTC getters, so this is more than a conversion.
    utcTime_ = kUnixStart + engine::TimeSpan{milliseconds / 1000 * engine::TimeSpan::kSecond};
    return utcTime_.As(engine::DateKind::Local) + ZoneNow();
}

void ServerTime::SyncTimeServerProcess(std::function<void(bool)> callback) {
    const auto asked = ParseCloudClient::Instance().CallCloudFunctionAsync("GetTimeServer");
    asked.Then([this, asked, callback = std::move(callback)] {
        // An error becomes 0: then nothing is saved, the sync is not recorded and the callback is
        // told false.
        const std::int64_t time = asked.Error() ? 0 : TimeIn(asked.Result());
        SaveCurrentTimeServer(time);
        if (IsTime(time)) SetSynced();
        if (callback) callback(IsTime(time));
    });
}
void ServerTime::AutoSyncTime() {
    const double now = engine::TheClock().RealWithSleep();
    // With an interval of 300 and a last sync at 1000, a call at 1300 still returns and one at
    // 1301 asks.
    if (!isInitial_ || now - lastAutoSyncTime_ <= ConfigManager::Instance().GameConfigs().COFF_UPDATE_TIME_SERVER)
        return;
    // Recorded before the answer is there, so calls made while the request runs do not send
    // another. After a failure the next attempt waits the whole interval too.
    SetSynced();
    SyncTimeServerProcess();
}
void ServerTime::SetSynced() { lastAutoSyncTime_ = engine::TheClock().RealWithSleep(); }

engine::TimeSpan ServerTime::SinceSync() const {
    return engine::TimeSpan::FromSeconds(engine::TheClock().RealWithSleep() - realTimeSinceSync_);
}
engine::DateTime ServerTime::GetCurrentTimeServer() const {
    if (!isGetTimeServer_ || developer::Has(developer::kLocalTime)) return GetTimeLocal();
    return GetCurrentServerTimeWithTimeZone() + engine::TimeSpan{secondCheatAdd * engine::TimeSpan::kSecond};
}
engine::DateTime ServerTime::GetCurrentTime() const {
    return ConfigManager::Instance().GameConfigs().IS_SERVER_TIME ? GetCurrentTimeServer() : GetTimeLocal();
}
engine::DateTime ServerTime::GetCurrentUTCTime() const {
    // utcTime_ starts in 1970, so that year means that no time has been stored yet.
    return isGetTimeServer_ && utcTime_.Year() > 1970 ? utcTime_ + SinceSync() : engine::DateTime::UtcNow();
}
engine::DateTime ServerTime::GetCurrentServerTimeWithTimeZone() const {
    return GetCurrentUTCTime().As(engine::DateKind::Local) + ZoneNow();
}
engine::DateTime ServerTime::GetCurrentUSATimeServer() const {
    if (!isGetTimeServer_ || utcTime_.Year() <= 1970) return kUnixStart;
    // 03:00 UTC gives 22:00 of the day before, when secondCheatAdd is 0.
    return utcTime_ + SinceSync() + engine::TimeSpan{secondCheatAdd * engine::TimeSpan::kSecond} -
           engine::TimeSpan::FromHours(5);
}

}  // namespace game

#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/events/Event.h"

namespace game {

// What time it is for the server, so that moving the device's clock gains nothing. Until the server has told it in this
// run, the device's own clock answers.
class ServerTime {
public:
    // The server's time, in milliseconds since 1970; real time carries it on from there.
    void SaveCurrentTimeServer(std::int64_t milliseconds);
    // In the zone that the device has now: it changes twice a year, and on journeys.
    engine::DateTime UnixTimeToDateTime(std::int64_t milliseconds);
    void SyncTimeServerProcess(std::function<void(bool)> callback = {});  // asks the server; told once how it went
    void AutoSyncTime();                                                  // does so when the last time was a while ago
    void SetSynced();                                                     // the time has become known in another way

    bool CanGetTimeServer() const { return isGetTimeServer_; }
    engine::DateTime GetCurrentTimeServer() const;
    engine::DateTime GetCurrentTime() const;  // the server's where the game is configured so
    engine::DateTime GetCurrentUTCTime() const;
    engine::DateTime GetCurrentServerTimeWithTimeZone() const;
    engine::DateTime GetCurrentUSATimeServer() const;  // always five hours behind UTC
    engine::DateTime GetTimeLocal() const { return engine::DateTime::Now(); }

    engine::Event<> OnUpdateTimeServer;
    std::int64_t secondCheatAdd = 0;  // developers move the server's clock by it

protected:
    bool isInitial_ = false;  // the server is not asked before this is set

private:
    engine::TimeSpan SinceSync() const;

    bool isGetTimeServer_ = false;
    engine::DateTime utcTime_ = engine::DateTime::FromUnix(0);
    double realTimeSinceSync_ = 0;
    double lastAutoSyncTime_ = 0;
};

}  // namespace game

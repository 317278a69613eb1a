#pragma once
#include "engine/base/DateTime.h"
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"
#include "game/sdk/services/TovSDK.h"

namespace game {

// The standard events about ads, songs and modes.
enum class StandardEvent : std::uint8_t {
    // clang-format off
    FullAdsRequest, FullAdsRequestFailed, FullAdsRequestSuccess,
    FullAdsShowReady, FullAdsShowNotReady, FullAdsShow, FullAdsShowFailed, FullAdsFinish, FullAdsClick,
    VideoAdsShowReady, VideoAdsShowNotReady, VideoAdsShow, VideoAdsShowFailed, VideoAdsFinish, VideoAdsClick,
    BannerRequest, BannerRequestFailed, BannerRequestSuccess, BannerReady, BannerNotReady, BannerShow, BannerClick,
    SongStart, SongEnd, SongResult, SongFailed, SongRevive, SongReviveImpression, SongImpression, SongClick, SongAP,
    SongUnlock, MeStart, MeResult,
    // clang-format on
};

// All that standard events can tell; each takes its own share.
struct StandardValues {
    std::string connection, location, reward;
    std::string songZRMId, songName, songMode, songUnlockType, songPlayType, obstacleType, ableToRevive;
    int accumulatedCount = 0, songOrder = 0, songPlayTime = 0, songProgress = 0, songScore = 0, songLastNote = 0;
    int songPlayTimeMIDI = 0, currencyEarned = 0;
};

// The SDK's service for standardised events, each in an envelope of name, time and identity. It has no server yet: an
// event ends as a line in the journal, and the gateway never reports itself initialised.
class EventGateway : public TovSDKService {
public:
    static constexpr const char* FIRST_OPEN_KEY = "FIRST_OPEN_KEY";
    bool EnableSendEvent = true;

    void Log(StandardEvent event, const StandardValues& values = {},
             const AnalyticsParameters& customParams = {}) const;
    void LogEvent(const std::string& eventName, const AnalyticsParameters& parameters = {}) const;  // as it stands

    // --- the app and the account. A close is reported by the next run, from what PauseApp stored.
    void LogAppFirstOpen();
    void LogAppOpen() { LogOfPassport("app_open"); }
    void LogAppClose();
    void LogUserLogin() { LogOfPassport("login_social"); }
    void LogUserLogout() { LogOfPassport("logout_social"); }
    void PauseApp();
    struct ClosedSession {
        std::string id;
        std::int64_t microseconds;  // its last pause
    };
    std::optional<ClosedSession> LastSession();  // of an earlier run
    const std::string& SessionId();              // the same for the whole run

    const AnalyticsParameters& AppInfo();
    static AnalyticsParameters DeviceInfo();  // what the gateway does not know has no value
    void SetInstallSource(const std::string& installSource);

    static std::string GetMicrosecond();                         // since 1970
    static std::string ChangeDateFormat(engine::DateTime date);  // "20250307"

    DESCRIBED(EventGateway, EnableSendEvent)

private:
    void LogOfPassport(const std::string& event);
    void LogOfPassport(const std::string& event, const std::string& sessionId, std::int64_t microseconds) const;

    std::string sessionId_;
    AnalyticsParameters appInfo_;
};

}  // namespace game

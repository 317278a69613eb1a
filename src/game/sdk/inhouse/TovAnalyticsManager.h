#pragma once
#include <deque>

#include "engine/base/OrderedMap.h"
#include "engine/base/json/Json.h"
#include "engine/time/Task.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// The client of the in-house analytics server. It reports sessions and the player's profile as GET requests, one at a
// time, from a queue that is kept in a file.
class TovAnalyticsManager : public MonoSingleton<TovAnalyticsManager> {
public:
    using Texts = engine::OrderedMap<std::string, std::string>;

    void Set(std::string appHost, std::string appKey, int updateInterval, int eventSendThreshold, int queueLimit,
             int maxRetries);
    static void SendProfile(const std::string& name, const Texts& customFields);
    static void Emit(const std::string& key, std::int64_t count, std::optional<double> sum = 0.0,
                     const Texts& segmentation = {});
    static void RecordUser(const engine::Json& data, const std::vector<std::string>& increasingFields,
                           const Texts& segmentation);
    void Attribute(const std::string& campaignId);

    bool Enabled = true;  // otherwise nothing is queued or sent
    bool LoggingEnabled = false;
    std::string AppHost, AppKey;
    int UpdateInterval = 60;  // seconds
    int EventSendThreshold = 10;
    int QueueLimit = 1024;  // more requests are dropped
    int MaxRetries = 5;

    static std::string DensityOf(float dpi);                       // "XXHDPI"
    static std::string OSVersionOf(std::string_view description);  // "13" of "Android OS 13 / API-33"

    DESCRIBED(TovAnalyticsManager)

private:
    void OnFirstFrame() override;
    void OnAppPaused() override { Suspend(); }
    void OnAppResumed() override { Resume(); }
    void Resume();
    void Suspend();
    engine::Routine RunTimer();
    void FlushEvents(int threshold);

    std::string Request(const char* field, const engine::Json& value) const;
    std::deque<std::string>& Queue();
    void Enqueue(std::string request);
    void SaveQueue();
    void ProcessConnectionQueue();
    engine::Task<> SendRequests();
    void Log(const std::string& text) const;

    // Seconds since 1970. It is reported when the next one begins, also in the next run.
    struct SessionTracking {
        double start = 0, end = 0;
        std::string metrics;
    } session_;
    std::optional<std::deque<std::string>> queue_;  // read from its file at first use
    std::vector<std::shared_ptr<engine::Json>> events_;
    bool isRunning_ = false, isSuspended_ = true, isProcessing_ = false;
};

}  // namespace game

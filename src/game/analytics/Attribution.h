#pragma once
// The game's side of the attribution service, which knows how the app came to be installed.
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"

namespace game {

// Receives the service's answers: keeps the campaign, and logs the install once.
struct AppsFlyerCallback {
    static void onConversionDataSuccess(const std::string& json);
    static void onConversionDataFail(const std::string& error);
    // A link of a campaign has opened the app, or should have: a line in the log.
    static void onAppOpenAttribution(const std::string& json);
    static void onAppOpenAttributionFailure(const std::string& error);
};

// The names of the events that the service is told of (resources/config/attribution.json).
struct AppsFlyerAnalyticConfig {
    static std::optional<AppsFlyerAnalyticConfig> Load();
    bool IsEventValid(const std::string& event) const { return std::ranges::count(eventWhiteList, event) > 0; }

    std::vector<std::string> eventWhiteList;
    DESCRIBED(AppsFlyerAnalyticConfig, eventWhiteList)
};

// Makes "song_id" a text in every event.
class SongAnalyticMiddleware : public IAnalyticMiddleware {
public:
    void Process(const std::string& eventName, AnalyticsParameters& parameters) override;
};

}  // namespace game

#pragma once
#include <deque>

#include "game/analytics/Attribution.h"
#include "game/analytics/SongEventHooks.h"

namespace game {

// What AnalyticsHelper remembers during a run. Only its own sources include this.
struct FacadeState {
    FacadeState();

    AnalyticsMiddlewarePipeline middleWarePipeline;
    bool useFirebaseAnalytics = true;  // the analytics service and the predictor get events
    bool userAppsFlyer = false;        // the attribution service has started
    bool hasInstallTracker = false;
    std::optional<AppsFlyerAnalyticConfig> attributionAllowList;  // without one every name passes

    AnalyticsSongPlayType songPlayType;
    AnalyticsSongEngagementParamBuilder songEngagement;
    std::string failedNoteType = "null";
    std::optional<AnalyticsParameters> cacheParamSongs;  // the parameters of the song that was started last
    double timeWhenSongStart = 0;                        // real seconds

    std::string placementFacebookLogin;  // the screen on which the player last began to sign in
    double mPTimeBeginBattle = 0;
    std::deque<std::string> uploadLocalContent;
};

FacadeState& TheFacade();

}  // namespace game

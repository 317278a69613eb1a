#pragma once
#include "game/kit/signals/Listener.h"
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"

namespace game {

struct AdsEvent;

// The ad funnel: it listens to the mediation core and turns each step of an ad into analytics and attribution events.
class AdsAnalyticsHelper : public Listener {
public:
    static std::string& LastedFullAdsLocation();  // where the last interstitial was shown that led to a reward
    DESCRIBED(AdsAnalyticsHelper)

private:
    void OnEnabled() override;
    void HandleTrackingEvent(const AdsEvent& event);
    void OnBeforeAdsImpression(const std::string& adUnit, std::map<std::string, std::string>& parameters);
    void TrackInterstitial(const AdsEvent& event);
    void TrackBanner(const AdsEvent& event);
    // Logs each event only once for an interstitial.
    void Inter_LogEvent(const AdsEvent& event, const std::string& name, const char* status, AnalyticsParameters pairs);

    std::string interSessionId_;
    std::set<std::string> loggedThisSession_;
    double lastBannerShow_ = engine::TheClock().Real(), lastBannerReady_ = lastBannerShow_;
};

}  // namespace game

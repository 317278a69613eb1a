#include "game/ads/AdsAnalyticsHelper.h"

#include "game/ads/AdRevenue.h"
#include "game/ads/mediation/AdsV2.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

// Stand-in: needs the analytics kits; the funnel's events and the revenue reports
void AdRevenue::ReportMediated(const platform::AdImpression&) {}
void AdRevenue::ReportAppOpen(const platform::AdImpression&, const char*, const char*, bool) {}

std::string& AdsAnalyticsHelper::LastedFullAdsLocation() {
    static const engine::PerRun<std::string> location;
    return *location;
}
void AdsAnalyticsHelper::OnEnabled() { AdsV2::eventHook() += {this, &AdsAnalyticsHelper::HandleTrackingEvent}; }
void AdsAnalyticsHelper::OnDisabled() { AdsV2::eventHook() -= {this, &AdsAnalyticsHelper::HandleTrackingEvent}; }
void AdsAnalyticsHelper::HandleTrackingEvent(const AdsEvent& event) {
    if (event.type == AdsEventType::REWARD_ADS_CLOSE) MessageBus::Announce({MessageBusType::RewardClose, {}});
}

}  // namespace game

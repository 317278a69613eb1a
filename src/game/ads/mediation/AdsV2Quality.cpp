// How the mediation core works with the ad-quality service, which blocks ads and closes bad ones by force.
#include "engine/files/Preferences.h"
#include "game/ads/mediation/AdsV2.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/AdFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/utilities/Contains.h"
#include "platform/ads/AdNetwork.h"

namespace game {
namespace {

using platform::AdKind;

constexpr double kForceCloseSeconds = 2;  // an ad that closes so soon after an incident was closed by the service

std::string UnitOf(AdKind kind) {
    const GameInfo& info = Singleton::GameInfo();
    return kind == AdKind::Rewarded ? info.IronSourceRewardedAdUnitId() : info.IronSourceInterstitialAdUnitId();
}

}  // namespace

bool AdsV2::IsUseAppHarbr() { return Singleton::FeatureConfig().AppHarbrConfig.IsEnabled(); }

bool AdsV2::IsBlocked(AdKind kind) {
    return IsUseAppHarbr() && platform::TheAdQualityService().IsBlocked(UnitOf(kind));
}

void AdsV2::InitAppHarbr() {
    if (std::exchange(isAwaitingAppHarbr_, true)) return;
    const AppHarbrConfig& wanted = Singleton::FeatureConfig().AppHarbrConfig.Config();
    std::vector<std::string> watched;
    if (wanted.MonitorFSAds) watched.push_back(UnitOf(AdKind::Interstitial));
    if (wanted.MonitorRewardAds) watched.push_back(UnitOf(AdKind::Rewarded));

    platform::AdQualityService& service = platform::TheAdQualityService();
    service.initialized += {this, &AdsV2::SetUpNetworks};
    service.adBlocked += {this, &AdsV2::OnAdBlocked};
    service.adIncident += {this, &AdsV2::OnAdIncident};
    service.Initialize(watched, engine::ThePreferences().Int("gm_tool_enable_appharbr_debug") == 1);
}

void AdsV2::OnAdBlocked(AdKind kind, const std::string& unitId, bool shouldLoadNewAd) {
    const bool isRewarded = kind == AdKind::Rewarded;
    if (!shouldLoadNewAd || (!isRewarded && kind != AdKind::Interstitial) || unitId != UnitOf(kind)) return;
    if (++(isRewarded ? rewardBlockRetries_ : interBlockRetries_) > MAX_APPHARBR_BLOCK_RETRY) return;
    const auto queue = NetworksOf(isRewarded ? config_.rewardQueue : config_.interQueue);
    if (queue.empty()) return;
    if (isRewarded) queue.front()->RewardAds_Request();
    else Inter_Request(*queue.front());
}

void AdsV2::OnAdIncident(const std::vector<std::string>& blockReasons) {
    if (!Contains(blockReasons, std::string("APP_EXPERIENCE_FORCE_CLOSE_AD"))) return;
    wasForceClosed_ = true;
    forceCloseReset_.End();
    forceCloseReset_ = StartStep(ForgetForceClose());
}

engine::Routine AdsV2::ForgetForceClose() {
    co_await engine::RealSeconds(kForceCloseSeconds);
    wasForceClosed_ = false;
}

}  // namespace game

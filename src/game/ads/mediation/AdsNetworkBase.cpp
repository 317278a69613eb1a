/*
 * Keeps the load and show state of one ad network and passes what happens to the listener given to
 * Init. A request marks itself as in flight; the member that takes the SDK's answer clears that
 * mark, records the outcome and then reports it. Requests and shows are refused until isInited is
 * set. Interstitials have two further brakes: a pause after a failed load, and a least time
 * between two requests.
 */
#include "game/ads/mediation/AdsNetworkBase.h"

namespace game {
namespace {

double Now() { return engine::TheClock().Real(); }

}  // namespace

using enum AdsEventType;

void AdsNetworkBase::Report(AdsEventType type, const MaybeAdsError& error) {
    if (listener) listener->HandleEvent(*this, type, error);
}

void AdsNetworkBase::Init(const AdsNetworkConfig* settings, IAdsListener& core) {
    videoAdSource = fullAdSource = bannerAdSource = {};
    if (isInited) return;
    listener = core;
    if (!settings) return;
    config = *settings;
    StartStep(StartAfterDelay());
}

engine::Routine AdsNetworkBase::StartAfterDelay() {
    if (config->initDelay > 0) co_await engine::RealSeconds(config->initDelay);
    // Taken after the delay, so the duration sent with INIT_END leaves initDelay out.
    startTimeInit = Now();
    Report(INIT_START);
    DoInit();
}

void AdsNetworkBase::OnShowUnanswered(AdsEventType failure) {
    // The error has no code, which the core turns into -1. Going through the virtual members lets
    // an adapter's own handling of a failed show run as well.
    const AdsError error{{}, "The network did not answer"};
    failure == INTER_SHOW_FAILED ? Inter_OnShowFail(error) : RewardAds_OnShowFail(error);
}

// ---------------------------------------------------------------- interstitials

bool AdsNetworkBase::Inter_isWait4Retry() const { return nextRequestTS > Now(); }

bool AdsNetworkBase::IsFreeToRequest() const {
    return isInited && !Inter_isRequestSucceed && !Inter_IsRequesting && !Inter_isWait4Retry();
}

bool AdsNetworkBase::Inter_CanRequest() const {
    const ABAdsConfig* test = ABAdsConfig::ABCheckAdsInterval();
    // The test's interval goes before the configured one. lastRequestTS starts at 0, so the first
    // request also waits until the interval has passed since the start.
    const float interval = test ? test->requestInterval : config ? config->requestInterval : 0;
    return IsFreeToRequest() && Now() - lastRequestTS >= interval;
}

bool AdsNetworkBase::Inter_Request() {
    if (!IsFreeToRequest()) return false;
    lastRequestTS = Now();
    return Inter_IsRequesting = true;
}

bool AdsNetworkBase::Inter_Show() {
    if (!isInited) return false;
    // Cleared whatever the outcome, so that the core no longer counts this ad as loaded and can
    // request another. If it was set but the SDK holds no ad, the ad has expired.
    const bool wasLoaded = std::exchange(Inter_isRequestSucceed, false);
    if (Inter_HasCached()) return true;
    if (wasLoaded) Report(INTER_SHOW_EXPIRED);
    return false;
}

bool AdsNetworkBase::Inter_CheckResetIfExpire() {
    // The flag is touched only when nothing is cached, so an expired ad yields true once.
    return !Inter_HasCached() && std::exchange(Inter_isRequestSucceed, false);
}

void AdsNetworkBase::Inter_OnRequestSuccess() {
    Inter_IsRequesting = false;
    Inter_isRequestSucceed = true;
    // Reported before the count is cleared, so the event tells how many failures came before: 2
    // after two failed loads.
    Report(INTER_LOAD_SUCCESS);
    retryCount = 0;
}

void AdsNetworkBase::Inter_OnRequestFail(const MaybeAdsError& error) {
    const ABAdsConfig* test = ABAdsConfig::ABCheckAdsInterval();
    Inter_IsRequesting = false;
    nextRequestTS = Now() + (test ? test->retryDelay : config ? config->retryDelay : 0);
    // Reported before the count goes up: the first failure in a row carries 0, the second 1.
    Report(INTER_LOAD_FAILED, error);
    ++retryCount;
}

void AdsNetworkBase::Inter_OnAdsClosed() {
    // The SDK may already hold the next ad, so the flag follows the cache instead of just being
    // cleared.
    Inter_isRequestSucceed = Inter_HasCached();
    Report(INTER_CLOSE);
}

// ---------------------------------------------------------------- rewarded videos

bool AdsNetworkBase::RewardAds_Request() {
    if (!isInited) return false;
    RewardAds_isRequestSucceed = false;
    lastRequestRewardTS = Now();
    return RewardAds_IsRequesting = true;
}

bool AdsNetworkBase::RewardAds_Show(const std::string& /*placementId*/) {
    if (!isInited || !RewardAds_IsSupported()) return false;
    RewardAds_isRequestSucceed = false;
    return true;
}

void AdsNetworkBase::RewardAds_OnRequestSuccess() {
    RewardAds_isRequestSucceed = true;
    RewardAds_IsRequesting = false;
    Report(REWARD_ADS_LOAD_SUCCESS);
}

void AdsNetworkBase::RewardAds_OnRequestFail(const MaybeAdsError& error) {
    RewardAds_IsRequesting = false;
    Report(REWARD_ADS_LOAD_FAILED, error);
}

// ---------------------------------------------------------------- banners

bool AdsNetworkBase::BannerAd_Request(bool showImmediately) {
    // While a load is in flight a second request is refused, and showImmediatelyLoaded stays as
    // the first one set it.
    if (!isInited || !BannerAd_IsSupported() || BannerAd_IsRequesting) return false;
    Report(BANNERADS_REQUEST);
    BannerAd_IsRequestSucceed = false;
    lastRequestBannerTS = Now();
    showImmediatelyLoaded = showImmediately;
    return BannerAd_IsRequesting = true;
}

bool AdsNetworkBase::BannerAd_Show() {
    if (!isInited || !BannerAd_IsSupported() || !BannerAd_IsRequestSucceed) return false;
    Report(BANNERADS_SHOW);
    return true;
}

bool AdsNetworkBase::BannerAd_Hide() {
    if (!isInited || !BannerAd_IsSupported()) return false;
    Report(BANNERADS_HIDE);
    return true;
}

void AdsNetworkBase::BannerAd_Load_Failed(const MaybeAdsError& error) {
    BannerAd_IsRequesting = false;
    Report(BANNERADS_REQUEST_FAILED, error);
}

void AdsNetworkBase::BannerAd_Loaded() {
    BannerAd_IsRequestSucceed = true;
    BannerAd_IsRequesting = showImmediatelyLoaded = false;
    Report(BANNERADS_REQUEST_SUCCESS);
}

}  // namespace game

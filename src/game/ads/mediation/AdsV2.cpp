/*
 * Sets up the ad networks, keeps interstitials loaded in the background and shows ads on request.
 * SetUpNetworks creates the network list and starts the update routine, which requests at most one
 * interstitial per tick. A show walks its queue in order and takes the first network that can
 * serve it; isShowingAds_ then holds back loading until a close or a failed show is reported.
 * Reports from the networks enter through HandleEvent, which updates the core's state, raises the
 * public event, and then follows up with an interstitial or banner that is still wanted.
 */
#include "game/ads/mediation/AdsV2.h"

#include <fmt/format.h>

#include "engine/base/math/Random.h"
#include "game/ads/mediation/AdManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "platform/ads/AdNetwork.h"

namespace game {
namespace {

using enum AdsEventType;
using Ids = std::set<std::string>;

float SecondsSince(double time) { return static_cast<float>(engine::TheClock().Real() - time); }

void AppendHash(const AdsQueue& queue, Ids& ids) {
    for (std::size_t i = 0; i < queue.size(); ++i) {
        // Duplicates pass without a warning here, since one network may well stand in several
        // queues.
        if (queue[i].empty()) LogV2::LogWarning(fmt::format("ToHash[{}] error - .id should not be null or empty!", i));
        else ids.insert(queue[i]);
    }
}

void AppendID2Hash(const std::vector<AdsNetworkConfig>& configs, Ids& ids) {
    for (std::size_t i = 0; i < configs.size(); ++i) {
        const std::string& id = configs[i].id;
        if (id.empty()) {
            LogV2::LogWarning(fmt::format("AdsNetworkConfig[{}] error - .id should not be null or empty!", i));
        } else if (!ids.insert(id).second) {
            // Only a warning: GetConfig returns the first entry with an id, so the later one has
            // no effect.
            LogV2::LogWarning(fmt::format("AdsNetworkConfig[{}] error - duplicated id <{}>", i, id));
        }
    }
}

void TakeError(AdsEvent& event, const MaybeAdsError& error) {
    if (!error) return;
    // -1 stands for an error without a code. It differs from 0, so ToString prints the event in
    // its error form even if the description is empty.
    event.errorCode = error->error_code.value_or(-1);
    event.errorMessage = error->error_description;
}

}  // namespace

std::string AdsEvent::ToString() const {
    const std::string name(engine::TypeFor<AdsEventType>::Get().Name(static_cast<int>(type)));
    if (adsNetworkId.empty()) return name;
    if (errorCode != 0 || !errorMessage.empty()) {
        return fmt::format("{0} : {1} - errorCode:{2} errorMessage:{3}", adsNetworkId, name, errorCode, errorMessage);
    }
    return fmt::format("{0} : {1} - responseTime:{2} retryCount:{3}", adsNetworkId, name, responseTime, retryCount);
}

engine::Event<const AdsEvent&>& AdsV2::eventHook() {
    static const engine::PerRun<engine::Event<const AdsEvent&>> hook;
    return *hook;
}

void AdsV2::OnCreated() {
    // A second instance removes itself, so that the networks keep reporting to the one that set
    // them up.
    if (const AdsV2* live = GetInstance(false); live && live != this) engine::Destroy(*this);
}

// ---------------------------------------------------------------- set-up

void AdsV2::InitAdsNetworks(AdsV2Config settings) {
    // Stored before anything starts, because SetUpNetworks reads the queues and network settings
    // from config_.
    config_ = std::move(settings);
    if (IsUseAppHarbr()) InitAppHarbr();
    else SetUpNetworks();
}

void AdsV2::SetUpNetworks() {
    if (isInited()) return;
    // Must come before AddNetworks, which appends to the list. From here on isInited() is true,
    // although no network's SDK needs to have started yet.
    networks_.emplace();
    std::vector<AdsNetworkBase*> candidates = Owner().GetAll<AdsNetworkBase>();
    // Added last, so a component with the same id wins over the provider's network.
    if (AdsNetworkBase* provided = AdManager::Instance().AdProvider().AdsNetwork()) candidates.push_back(provided);
    AddNetworks(candidates, config_);
    StartStep(UpdateRoutine());
}

void AdsV2::RefreshAdsNetworks(const AdsV2Config& settings) {
    // Only the queues are taken over; cache limits and doubleAdsRate keep their first values. The
    // update routine looks the queue up at each tick, so a new order takes effect without a
    // restart.
    config_.interQueue = settings.interQueue;
    config_.rewardQueue = settings.rewardQueue;
    config_.bannerQueue = settings.bannerQueue;
    if (isInited()) AddNetworks(Owner().GetAll<AdsNetworkBase>(), settings);
}

void AdsV2::AddNetworks(const std::vector<AdsNetworkBase*>& candidates, const AdsV2Config& settings) {
    Ids configured, queued;
    AppendID2Hash(settings.adNetworkConfigs, configured);
    for (const AdsQueue* queue : {&settings.interQueue, &settings.rewardQueue, &settings.bannerQueue}) {
        AppendHash(*queue, queued);
    }
    for (AdsNetworkBase* network : candidates) {
        const std::string id = network->id();
        // A network needs both an entry in the settings and a place in a queue. With A and B
        // configured and queues that name A and C, only A is set up. Networks already in the list
        // are skipped, so a refresh does not start them twice.
        if (!configured.contains(id) || !queued.contains(id) || GetAdsNetwork(id)) continue;
        // Listed before Init, so that it can already be found by id when its first report arrives.
        networks_->emplace_back(network);
        network->Init(settings.GetConfig(id), *this);
    }
}

AdsNetworkBase* AdsV2::GetAdsNetwork(std::string_view id) const {
    if (!networks_) return nullptr;
    const auto found = std::ranges::find_if(*networks_, [&](const auto& one) { return one && one->id() == id; });
    return found == networks_->end() ? nullptr : found->Get();
}

std::vector<std::string> AdsV2::GetActiveAdsNetworks() const {
    std::vector<std::string> ids;
    if (networks_)
        std::ranges::transform(*networks_, std::back_inserter(ids), [](const auto& one) { return one->id(); });
    return ids;
}

std::vector<AdsNetworkBase*> AdsV2::NetworksOf(const AdsQueue& queue) const {
    std::vector<AdsNetworkBase*> found;
    for (const std::string& id : queue) {
        // Ids without a network that is set up are dropped. Before set-up the result is therefore
        // empty, and a show ends in its "not ready" event.
        if (AdsNetworkBase* network = GetAdsNetwork(id)) found.push_back(network);
    }
    return found;
}

// ---------------------------------------------------------------- keeping interstitials loaded

int AdsV2::nAdsCached() const {
    // Goes by the network's flag, not by its SDK's cache, so an expired ad counts until
    // Inter_CheckResetIfExpire clears the flag.
    const auto isLoaded = [](const auto& network) { return network && network->Inter_isRequestSucceed; };
    return networks_ ? static_cast<int>(std::ranges::count_if(*networks_, isLoaded)) : 0;
}

// Counted from the networks' own state: a request that one of them refused cannot stay "in flight" for good.
int AdsV2::nAdsRequest() const {
    const auto isLoading = [](const auto& network) { return network && network->Inter_IsRequesting; };
    return static_cast<int>(std::ranges::count_if(*networks_, isLoading));
}

engine::Routine AdsV2::UpdateRoutine() {
    const ABAdsConfig* test = ABAdsConfig::ABCheckAdsInterval();
    // The tick and the target are read once, when the routine starts, and hold for as long as it
    // runs.
    const float tick = test ? test->checkAdsInterval : config_.checkAdsInterval;
    const int target = config_.targetNAdsCache();
    for (float sinceExpiryCheck = 0;;) {
        co_await engine::RealSeconds(tick);
        // Loading is allowed if the configuration ignores the validator, if none is set, or if it
        // agrees.
        const bool isForbidden = !config_.ignoreRequestValidator && canRequestValidater && !canRequestValidater();
        if (!allowCacheAds || isShowingAds_ || isForbidden) continue;

        const std::vector<AdsNetworkBase*> queue = NetworksOf(config_.interQueue);
        // Ticks skipped above do not count. With a tick of 0.5 and a limit of 1, every second tick
        // that gets here checks. It runs before the count below, so an expired ad frees its place
        // and can be replaced in the same tick.
        if ((sinceExpiryCheck += tick) >= config_.scheduleCheckExpire) {
            for (AdsNetworkBase* network : queue) {
                if (network->Inter_CheckResetIfExpire()) TriggerHook(INTER_SCHEDULE_CHECK_EXPIRED, network);
            }
            sinceExpiryCheck = 0;
        }
        // Loads in flight count as well: with a target of 3, one loaded and two loading, nothing
        // more is requested.
        if (!DeviceUtils::HasInternet() || nAdsRequest() + nAdsCached() >= target) continue;
        // Networks that are loaded, loading or waiting after a failure are passed over, so the
        // stock fills up in queue order.
        const auto able = std::ranges::find_if(queue, &AdsNetworkBase::Inter_CanRequest);
        if (able != queue.end()) Inter_Request(**able);
    }
}

void AdsV2::Inter_Request(AdsNetworkBase& network) const {
    // Raised before the request, so that listeners hear of it ahead of any answer from the
    // network.
    TriggerHook(INTER_REQUEST, &network, {.retryCount = network.retryCount});
    network.Inter_Request();
}

// ---------------------------------------------------------------- showing

bool AdsV2::DrawSecondAd() const {
    return config_.doubleAdsRate > 0 && engine::TheRandom().Int(0, 99) < config_.doubleAdsRate;
}

void AdsV2::BeginShow(AdsNetworkBase& network, AdsEventType ifUnanswered) {
    isShowingAds_ = true;
    // The watch of an earlier show must end first, or its timeout could fail this new one.
    openWatch_.End();
    openWatch_ = StartStep(FailUnlessOpened(network, ifUnanswered));
}

// In unscaled time, which stands still while a real ad has the application paused.
engine::Routine AdsV2::FailUnlessOpened(engine::Ref<AdsNetworkBase> network, AdsEventType failure) {
    co_await engine::UnscaledSeconds(kSecondsToOpen);
    // The network reports the failure itself, so it reaches HandleEvent and EndShow on the same
    // path as a failure from the SDK.
    if (network) network->OnShowUnanswered(failure);
}

void AdsV2::EndShow() {
    isShowingAds_ = false;
    openWatch_.End();
}

void AdsV2::TriggerNotReady(AdsEventType type, const AdsQueue& queue, std::string AdsNetworkBase::* source) const {
    // The event names the last network of the queue, or none if the queue is empty or that network
    // is not set up.
    const AdsNetworkBase* last = queue.empty() ? nullptr : GetAdsNetwork(queue.back());
    TriggerHook(type, last, {.adSource = last ? last->*source : ""});
}

bool AdsV2::Inter_Show(Validator canRetry) {
    // Replaced even by an empty validator, so a new call drops the retry that an earlier one left
    // waiting.
    canRetryShowAds_ = std::move(canRetry);
    TriggerHook(INTER_SHOW_CALLED);
    return ShowInterstitial();
}

bool AdsV2::ShowInterstitial() {
    for (AdsNetworkBase* network : NetworksOf(config_.interQueue)) {
        // The order matters: Inter_Show clears the network's loaded flag, so it is asked only
        // after the cache and the block check have passed.
        if (!network->Inter_HasCached() || IsBlocked(platform::AdKind::Interstitial) || !network->Inter_Show())
            continue;
        BeginShow(*network, INTER_SHOW_FAILED);
        interBlockRetries_ = 0;
        TriggerHook(INTER_SHOW_READY, network, {.adSource = network->fullAdSource});
        // False although an ad was shown: it only says that no second one follows.
        if (!DrawSecondAd()) return false;
        network->Inter_Show();
        return true;
    }
    TriggerNotReady(INTER_SHOW_NOTREADY, config_.interQueue, &AdsNetworkBase::fullAdSource);
    return false;
}

void AdsV2::Inter_RetryShowAds() {
    if (!canRetryShowAds_) return;
    // Each interstitial that loads while no ad is showing may use up one of the 5 tries. The call
    // after the fifth, or a validator that declines, clears the count and forgets the request.
    if (showRetries_ < MAX_RETRY_COUNT && canRetryShowAds_()) {
        ++showRetries_;
        ShowInterstitial();
    } else {
        showRetries_ = 0;
        canRetryShowAds_ = nullptr;
    }
}

void AdsV2::TriggerHookInterShowNotReady() {
    TriggerHook(INTER_SHOW_CALLED);
    TriggerHook(INTER_SHOW_NOTREADY);
}

bool AdsV2::RewardAds_Show(const std::string& placementId) {
    // Stored before the first event, because TriggerHook puts it into every event. It stays there,
    // for interstitials and banners too, until the next rewarded show.
    cachePlacementId_ = placementId;
    TriggerHook(REWARD_ADS_SHOW_CALLED);
    for (AdsNetworkBase* network : NetworksOf(config_.rewardQueue)) {
        const bool isReady = network->RewardAds_IsSupported() && network->RewardAds_HasCached();
        // After minutes without a connection a network no longer tries to load by itself.
        if (!isReady && network->RewardAds_CanRequest()) network->RewardAds_Request();
        // A network that was only just asked to load is passed over as well; the search goes on
        // with the next in the queue.
        if (!isReady || IsBlocked(platform::AdKind::Rewarded) || !network->RewardAds_Show(placementId)) continue;
        BeginShow(*network, REWARD_ADS_SHOW_FAILED);
        rewardBlockRetries_ = 0;
        MessageBus::Announce({MessageBusType::WaitingAdsCallback, true});
        TriggerHook(REWARD_ADS_SHOW_READY, network, {.adSource = network->videoAdSource});
        if (DrawSecondAd()) network->RewardAds_Show(placementId);
        return true;
    }
    TriggerNotReady(REWARD_ADS_SHOW_NOTREADY, config_.rewardQueue, &AdsNetworkBase::videoAdSource);
    return false;
}

// ---------------------------------------------------------------- banners

bool AdsV2::Banner_Request() {
    // Stops at the first network that accepts, so one call starts at most one load. Networks that
    // already hold a banner are skipped.
    return std::ranges::any_of(NetworksOf(config_.bannerQueue), [](AdsNetworkBase* network) {
        return network->BannerAd_IsSupported() && !network->BannerAd_HasCached() && network->BannerAd_Request(false);
    });
}

bool AdsV2::Banner_Show() {
    // Set before anything else: when a banner finishes loading, HandleEvent calls this method
    // again only if it is still wanted.
    isBannerWanted_ = true;
    if (isShowingBanner()) return true;
    for (AdsNetworkBase* network : NetworksOf(config_.bannerQueue)) {
        if (!network->BannerAd_IsSupported()) continue;
        if (!network->BannerAd_HasCached()) {
            // True here means that the banner is awaited, not that it is visible.
            network->BannerAd_Request(true);
            return true;
        }
        if (!network->BannerAd_Show()) continue;
        // BannerAd_Show has already raised its event, so a listener's Banner_Hide ran before this
        // assignment. That is why the flag is tested afterwards, and why the banner is hidden a
        // second time to clear this again.
        currentBannerAN_ = network;
        if (isBannerWanted_) TriggerHook(BANNERADS_READY, network);
        else Banner_Hide();  // a listener of the event has hidden the banner again
        return true;
    }
    TriggerHook(BANNERADS_NOT_READY);
    return false;
}

void AdsV2::Banner_Hide() {
    // Cleared first, so that a banner still loading does not appear when it arrives.
    isBannerWanted_ = false;
    currentBannerAN_ = nullptr;
    // Goes through the whole queue, not just the current network, and so may raise several
    // BANNERADS_HIDE events.
    for (AdsNetworkBase* network : NetworksOf(config_.bannerQueue)) {
        if (network->BannerAd_IsSupported()) network->BannerAd_Hide();
    }
}

// ---------------------------------------------------------------- events

void AdsV2::TriggerHook(AdsEventType type, const AdsNetworkBase* network, AdsEvent event) const {
    // Type, network and placement are always filled in here; callers pass only the other fields.
    event.type = type;
    event.adsNetworkId = network ? network->id() : "";
    event.placementId = cachePlacementId_;
    eventHook()(event);
}

void AdsV2::HandleEvent(AdsNetworkBase& network, AdsEventType type, const MaybeAdsError& error) {
    AdsEvent event;
    // The range tests rely on the enum's order: the interstitial types must stay together between
    // these two, and likewise the rewarded ones below.
    if (type >= INTER_REQUEST && type <= INTER_REWARD_RECEIVED) event.adSource = network.fullAdSource;
    if (type >= REWARD_ADS_REQUEST && type <= REWARD_ADS_REWARD_RECEIVED) event.adSource = network.videoAdSource;
    // Read before the switch, because the cases for a close reset wasForceClosed_ and the event
    // still has to name who closed the ad.
    const char* closer = wasForceClosed_ ? AdsEvent::CLOSED_BY_APPHARBR : AdsEvent::CLOSED_BY_USER;

    switch (type) {
        case INIT_END: event.initDuration = SecondsSince(network.startTimeInit); break;
        case INTER_LOAD_SUCCESS:
        case INTER_LOAD_FAILED:
            event.responseTime = SecondsSince(network.lastRequestTS);
            event.retryCount = network.retryCount;
            break;
        // The ad is on screen, so the waiting retry is settled. Only the watch ends here;
        // isShowingAds_ stays set until the close.
        case INTER_SHOW_SUCCESS: canRetryShowAds_ = nullptr; [[fallthrough]];
        case INTER_OPEN:
        case REWARD_ADS_OPEN:
        case REWARD_ADS_SHOW_SUCCESS: openWatch_.End(); break;
        // canRetryShowAds_ is kept, unlike on a close, so the next interstitial that loads can
        // still be shown for the same request.
        case INTER_SHOW_FAILED:
            EndShow();
            if (error) wasForceClosed_ = false;
            TakeError(event, error);
            break;
        case INTER_CLOSE: canRetryShowAds_ = nullptr; [[fallthrough]];
        case REWARD_ADS_SHOW_FAILED:
        case REWARD_ADS_CLOSE:
            EndShow();
            wasForceClosed_ = false;
            TakeError(event, error);
            [[fallthrough]];
        // A reward only gets closedBy; it does not end the show, since the close is reported
        // separately.
        case REWARD_ADS_REWARD_RECEIVED: event.closedBy = closer; break;
        case REWARD_ADS_LOAD_SUCCESS: rewardBlockRetries_ = 0; [[fallthrough]];
        case REWARD_ADS_REQUEST:
        case REWARD_ADS_LOAD_FAILED: event.responseTime = SecondsSince(network.lastRequestRewardTS); break;
        case BANNERADS_REQUEST_FAILED:
        case BANNERADS_REQUEST_SUCCESS: event.responseTime = SecondsSince(network.lastRequestBannerTS); break;
        // These come from the core itself, or interest no listener.
        case INTER_REQUEST:
        case INTER_SHOW_CALLED:
        case INTER_SHOW_EXPIRED:
        case INTER_SCHEDULE_CHECK_EXPIRED:
        case INTER_REWARD_RECEIVED:
        case REWARD_ADS_SHOW_CALLED:
        case INTER_SHOW_READY:
        case INTER_SHOW_NOTREADY:
        case REWARD_ADS_SHOW_READY:
        case REWARD_ADS_SHOW_NOTREADY: return;
        default: break;
    }
    // State is updated by now, so a listener that asks showingAds() after a close gets false and
    // can start the next ad from inside the event.
    TriggerHook(type, &network, std::move(event));

    if (type == INTER_LOAD_SUCCESS) {
        interBlockRetries_ = 0;
        // During another ad the retry stays pending and waits for a later load.
        if (!isShowingAds_) Inter_RetryShowAds();
    } else if (type == BANNERADS_REQUEST_SUCCESS && isBannerWanted_) {
        Banner_Show();
    }
}

}  // namespace game

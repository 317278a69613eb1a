#pragma once
#include "game/ads/mediation/AdsNetworkBase.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace platform {
enum class AdKind : std::uint8_t;
}

namespace game {

// The ad mediation core: it keeps interstitials loaded, shows ads from the first network of a queue that has one, and
// turns what the networks report into AdsEvents. Screens ask AdHelper, not this.
class AdsV2 : public MonoSingleton<AdsV2>, public IAdsListener {
public:
    using Validator = engine::Delegate<bool()>;
    static constexpr int MAX_RETRY_COUNT = 5, MAX_APPHARBR_BLOCK_RETRY = 4;
    static constexpr double kSecondsToOpen = 10;  // a show that a network leaves unanswered for so long has failed

    static AdsV2& Api() { return Instance(); }
    // Listeners run inside the call that raises an event, and may call back into the core.
    static engine::Event<const AdsEvent&>& eventHook();

    // --- set-up. The networks are the components beside this one, then that of the ad provider.
    void InitAdsNetworks(AdsV2Config settings);
    // Takes over the queues, and sets up networks that were not named before.
    void RefreshAdsNetworks(const AdsV2Config& settings);
    bool isInited() const { return networks_.has_value(); }
    AdsNetworkBase* GetAdsNetwork(std::string_view id) const;  // null when it is not set up
    std::vector<std::string> GetActiveAdsNetworks() const;
    const AdsV2Config& GetAdsV2Config() const { return config_; }

    // --- showing
    // Listeners hear whether one was shown; the answer only says whether a second one follows it (`doubleAdsRate`).
    // If none was, one that loads later is shown, as long as `canRetry` agrees.
    bool Inter_Show(Validator canRetry = {});
    void TriggerHookInterShowNotReady();  // reports an interstitial that its caller has decided not to show
    int nAdsCached() const;
    bool RewardAds_Show(const std::string& placementId);
    bool Banner_Request();
    bool Banner_Show();  // a banner that is not loaded yet appears as soon as it is
    void Banner_Hide();
    bool showingAds() const { return isShowingAds_; }
    bool isShowingBanner() const { return static_cast<bool>(currentBannerAN_); }

    // --- ad quality
    static bool IsUseAppHarbr();
    bool WasForceClosedByAppHarbr() const { return wasForceClosed_; }

    void HandleEvent(AdsNetworkBase& network, AdsEventType type, const MaybeAdsError& error) override;
    void TriggerHook(AdsEventType type, const AdsNetworkBase* network = nullptr, AdsEvent event = {}) const;

    bool allowCacheAds = true;
    Validator canRequestValidater;  // whether interstitials may be loaded now
    DESCRIBED(AdsV2)

private:
    void OnCreated() override;
    void SetUpNetworks();
    void AddNetworks(const std::vector<AdsNetworkBase*>& candidates, const AdsV2Config& settings);
    std::vector<AdsNetworkBase*> NetworksOf(const AdsQueue& queue) const;

    engine::Routine UpdateRoutine();
    int nAdsRequest() const;
    void Inter_Request(AdsNetworkBase& network) const;
    bool ShowInterstitial();
    void Inter_RetryShowAds();
    bool DrawSecondAd() const;
    void BeginShow(AdsNetworkBase& network, AdsEventType ifUnanswered);
    engine::Routine FailUnlessOpened(engine::Ref<AdsNetworkBase> network, AdsEventType failure);
    void TriggerNotReady(AdsEventType type, const AdsQueue& queue, std::string AdsNetworkBase::* source) const;
    void EndShow();

    void InitAppHarbr();
    static bool IsBlocked(platform::AdKind kind);
    void OnAdBlocked(platform::AdKind kind, const std::string& unitId, bool shouldLoadNewAd);
    void OnAdIncident(const std::vector<std::string>& blockReasons);
    engine::Routine ForgetForceClose();

    AdsV2Config config_;
    std::optional<std::vector<engine::Ref<AdsNetworkBase>>> networks_;
    Validator canRetryShowAds_;
    std::string cachePlacementId_;
    engine::Ref<AdsNetworkBase> currentBannerAN_;
    engine::Started openWatch_, forceCloseReset_;
    int showRetries_ = 0, interBlockRetries_ = 0, rewardBlockRetries_ = 0;
    bool isShowingAds_ = false, isBannerWanted_ = false, wasForceClosed_ = false, isAwaitingAppHarbr_ = false;
};

}  // namespace game

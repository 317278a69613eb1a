#pragma once
#include "game/ads/mediation/AdsConfig.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

struct AdsEvent;

// Sets advertising up from the remote configuration, and holds the rules for banners and app-open ads.
class AdsHelperV2 : public MonoSingleton<AdsHelperV2> {
public:
    static constexpr const char* DAY_DIFF_AD_OPEN_APP = "DAY_DIFF_AD_OPEN_APP";

    void Init();                 // a further call only renews the queues of networks
    void InitWithoutChecking();  // uses the configuration as it is now, and asks for a banner at once
    const TovAdsV2Config& GetAdsConfig(bool refresh);
    static bool CanRequestAds();  // not while a song is played

    // --- banners; only forced calls reach the core
    static void ShowBanner(std::string_view from, std::string_view location, bool force);
    static void HideBanner(bool force);
    static void PlaceBanner(bool atTop);  // otherwise it stands at the bottom
    static bool CheckShowBanner(std::string_view location);
    static bool IsActiveBannerAds();
    bool EnableBanner() const { return enableBanner_; }
    engine::Event<bool> OnEnableBannerChanged;
    std::set<std::string, std::less<>> listLocation;  // unless it is empty, banners show only in these places
    std::set<std::string, std::less<>> bannerLocationBlackList;
    std::string urlBannerAds;  // the picture that stands in for a network's banner

    // --- app-open ads
    static bool IsActiveAdOpenApp();  // the first check decides from which day on this player may see them
    static bool CanShowAppOpenAds();  // at this moment
    static void ShowAppOpenAds();     // at launch: waits for one for five seconds
    DESCRIBED(AdsHelperV2)

private:
    void OnAppResumed() override { StartStep(RestoreOrientation()); }
    void SetUpCore(bool refresh);
    void HandleEvent(const AdsEvent& event);
    static engine::Routine RestoreOrientation();
    static engine::Routine C_ShowAppOpenAds();

    std::optional<TovAdsV2Config> adsConfig_;
    bool enableBanner_ = false;
};

}  // namespace game

#pragma once
#include "game/ads/mediation/AdsConfig.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

struct AdsEvent;

// Sets advertising up from the remote configuration, and holds the rules for banners and app-open ads.
class AdsHelperV2 : public MonoSingleton<AdsHelperV2> {
public:
    static constexpr const char* DAY_DIFF_AD_OPEN_APP = "DAY_DIFF_AD_OPEN_APP";

    void Init();                 // at the start; again, it refreshes the queues
    void InitWithoutChecking();  // from the configuration that is held, and asks for a banner at once
    const TovAdsV2Config& GetAdsConfig(bool refresh);
    static bool CanRequestAds();  // no song is being played

    // --- banners; only forced calls reach the core
    static void ShowBanner(std::string_view from, std::string_view location, bool force);
    static void HideBanner(bool force);
    static void PlaceBanner(bool atTop);  // in place of the bottom
    static bool CheckShowBanner(std::string_view location);
    static bool IsActiveBannerAds();
    bool EnableBanner() const { return enableBanner_; }
    engine::Event<bool> OnEnableBannerChanged;
    std::set<std::string, std::less<>> listLocation;  // when it has any, banners show only there
    std::set<std::string, std::less<>> bannerLocationBlackList;
    std::string urlBannerAds;  // the picture that stands in for a network's banner

    // --- app-open ads
    static bool IsActiveAdOpenApp();  // for this player; the first check fixes the day from which they may show
    static bool CanShowAppOpenAds();  // now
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

/*
 * Groups plain settings for ad units, ad monitoring, banners and native ads. They carry defaults
 * for what isn't configured, and apart from the banner's placement test they leave all decisions
 * to their users.
 */
#pragma once
// Where and when ads may be shown.

namespace game {

struct AdmobOpenAdUnit {
    std::string Id;
    float LoadTimeOut = 0;  // seconds
    DESCRIBED(AdmobOpenAdUnit, Id, LoadTimeOut)
};
struct AdmobAdIdConfig {
    AdmobOpenAdUnit OpenAdUnit;
    DESCRIBED(AdmobAdIdConfig, OpenAdUnit)
};

struct AppHarbrConfig {
    // Both kinds are monitored unless the settings say otherwise.
    bool MonitorFSAds = true;
    bool MonitorRewardAds = true;
    DESCRIBED(AppHarbrConfig, MonitorFSAds, MonitorRewardAds)
};

struct BannerConfig {
    enum class Placement : int {
        None = 0,
        Loading = 1,
        Revive = 2,
        Result = 3,
        IntersittialBreak = 4,
        Popup = 5,
        Home = 6,
    };
    // Starts empty, so banners are enabled nowhere until places are listed. None is matched like
    // the rest, and counts as enabled if it is listed.
    std::vector<Placement> Placements;
    std::vector<std::string> QuietLocations;  // where the area at the top stays closed
    bool IsPlacementEnabled(Placement placement) const;
    DESCRIBED(BannerConfig, (Placements, "placements"), (QuietLocations, "quiet_locations"))
};
DESCRIBED_ENUM(BannerConfig::Placement, None, Loading, Revive, Result, IntersittialBreak, Popup, Home)

struct NativeAdsConfig {
    // Each place is switched on by itself; all four start off.
    bool home = false;
    bool result = false;
    bool actionPhase = false;
    bool songlistTutorialReward = false;
    DESCRIBED(NativeAdsConfig, home, result, actionPhase, songlistTutorialReward)
};

}  // namespace game

#pragma once
#include "engine/base/events/Event.h"
#include "engine/base/types/Type.h"
#include "engine/time/Task.h"

// A simulated advertising network. It never answers within a call, and settings (or `set` in a play script) say how:
//
//     ads.interstitial, ads.rewarded, ads.app_open   an AdOutcome; ads are watched to their end unless it is set
//     ads.banner                                     NotReady: no banner loads
//     ads.seconds                                    the length of an ad
//     ads.load_seconds                               how long a load takes; a frame unless it is set
namespace engine {
class Entity;
}

namespace platform {

enum class AdKind : std::uint8_t { Interstitial, Rewarded, AppOpen, Banner };
enum class AdOutcome : std::uint8_t {
    Reward,    // watched to its end
    Close,     // closed without a reward
    Failure,   // loads, but cannot be displayed
    NotReady,  // loads fail, and what was loaded has expired
    Silent,    // loads, but a show is never answered
};
DESCRIBED_ENUM(AdOutcome, Reward, Close, Failure, NotReady, Silent)

struct AdError {
    int code = 0;
    std::string message;
};
// What a displayed ad has earned.
struct AdImpression {
    std::string adUnit, adNetwork, instanceName, instanceId;
    std::optional<double> revenue;  // US dollars
};
std::string_view AdUnitName(AdKind kind);  // "interstitial", "rewarded_video", ...

// One slot for an ad that covers the screen and counts down. Whoever closes it before its end gets no reward.
class FullScreenAd : public std::enable_shared_from_this<FullScreenAd> {
public:
    static constexpr const char* kSource = "Nightjar";  // the demand source that serves every ad

    FullScreenAd(AdKind kind, std::string unitId) : kind_(kind), unitId_(std::move(unitId)) {}

    void LoadAd() { Load(); }
    bool IsAdReady() const;
    void ShowAd(const std::string& placement = {});  // ignored while any ad is on screen

    engine::Event<> loaded, displayed, infoChanged, clicked, rewarded, closed;
    engine::Event<const AdError&> loadFailed, displayFailed;
    engine::Event<const AdImpression&> paid;

private:
    engine::Task<> Load();
    engine::Task<> Play();
    engine::Task<bool> Cover();  // whether it was watched to its end

    AdKind kind_;
    std::string unitId_;
    bool isLoaded_ = false;
};

// The strip at the lower edge of the screen.
class BannerAd {
public:
    void Load() { Fetch(); }
    void Display();
    void Hide();
    void Place(bool atTop);  // also while it is shown; at first it is at the bottom

    engine::Event<> loaded, clicked;
    engine::Event<const AdError&> loadFailed;

private:
    engine::Task<> Fetch();
    engine::Ref<engine::Entity> strip_;
    bool atTop_ = false;
};

// The network's SDK as a whole.
class AdNetwork {
public:
    void Init(const std::string& appKey, engine::Delegate<void()> onSuccess);
    // Consent, the user's id, privacy entries and switches change nothing here: the journal notes them.
    void Set(std::string_view name, std::string_view value) const;
    void LaunchTestSuite() const { Set("test_suite", "launched"); }

    bool Showing() const { return isShowing_; }  // an ad covers the screen
    BannerAd banner;

private:
    friend class FullScreenAd;
    bool isShowing_ = false;
};
AdNetwork& TheAdNetwork();

// A simulated service that screens ads for their quality. It finds nothing by itself: tests and scripts tell it to.
class AdQualityService {
public:
    void Initialize(const std::vector<std::string>& watchedUnits, bool isDebug);
    bool IsBlocked(const std::string& unitId) const { return blocked.contains(unitId); }
    void OpenDashboard() const;  // shows developers how the networks are integrated

    std::set<std::string> blocked;
    engine::Event<> initialized;
    engine::Event<AdKind, const std::string& /*unitId*/, bool /*shouldLoadNewAd*/> adBlocked;
    engine::Event<const std::vector<std::string>& /*blockReasons*/> adIncident;
};
AdQualityService& TheAdQualityService();

}  // namespace platform

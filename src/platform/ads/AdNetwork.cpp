#include "platform/ads/AdNetwork.h"

#include <fmt/format.h>

#include "engine/draw/Screen.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "engine/host/Journal.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/Button.h"
#include "platform/ads/AdScreen.h"

namespace platform {
namespace {

constexpr int kUsualSeconds = 3;
constexpr double kRevenue = 0.004;
constexpr float kBannerDips = 50, kDipsPerInch = 160;

struct KindNames {
    const char *setting, *unit, *journal;
};
const KindNames& NamesOf(AdKind kind) {
    static constexpr KindNames kNames[] = {{"ads.interstitial", "interstitial", "interstitial"},
                                           {"ads.rewarded", "rewarded_video", "video"},
                                           {"ads.app_open", "app_open", "app-open"},
                                           {"ads.banner", "banner", "banner"}};
    return kNames[static_cast<int>(kind)];
}

AdOutcome OutcomeOf(AdKind kind) {
    const char* key = NamesOf(kind).setting;
    const std::string name = engine::TheSettings().Text(key, engine::ThePreferences().Text(key, "Reward"));
    const auto outcome = engine::ArgumentTo<AdOutcome>(engine::Argument(name));
    return outcome == AdOutcome::Reward && kind != AdKind::Rewarded ? AdOutcome::Close : outcome;
}

float SecondsOf(const char* key, int usual) {
    const engine::Preferences& set = engine::ThePreferences();  // a script's number is kept as whole when it is
    return engine::TheSettings().Float(key, set.Float(key, static_cast<float>(set.Int(key, usual))));
}

void Note(AdKind kind, std::string_view what) {
    engine::TheJournal().Note("ad", fmt::format("{} {}", NamesOf(kind).journal, what));
}

engine::Task<std::optional<AdError>> AskForFill(AdKind kind) {
    co_await engine::NextFrame();
    if (const float seconds = SecondsOf("ads.load_seconds", 0); seconds > 0) co_await engine::UnscaledSeconds(seconds);
    if (engine::TheDevice().network == engine::Network::None) co_return AdError{520, "No connection"};
    if (OutcomeOf(kind) == AdOutcome::NotReady) co_return AdError{509, "No fill"};
    co_return std::nullopt;
}

engine::Entity& CopyForTheRun(const char* path) {
    engine::Entity& object = engine::Copy(*engine::TheAssets().Load<engine::Template>(path));
    engine::TheWorld().MakePersistent(object);
    return object;
}

engine::Task<> NextFrameCall(engine::Delegate<void()> call) {
    co_await engine::NextFrame();
    if (call) call();
}

}  // namespace

std::string_view AdUnitName(AdKind kind) { return NamesOf(kind).unit; }

// ---------------------------------------------------------------- full-screen ads

bool FullScreenAd::IsAdReady() const { return isLoaded_ && OutcomeOf(kind_) != AdOutcome::NotReady; }

engine::Task<> FullScreenAd::Load() {
    const auto self = shared_from_this();
    const std::optional<AdError> error = co_await AskForFill(kind_);
    isLoaded_ = !error;
    if (error) loadFailed(*error);
    else loaded();
}

void FullScreenAd::ShowAd(const std::string& /*placement*/) {
    if (!TheAdNetwork().Showing()) Play();
}

engine::Task<> FullScreenAd::Play() {
    const auto self = shared_from_this();
    AdOutcome outcome = std::exchange(isLoaded_, false) ? OutcomeOf(kind_) : AdOutcome::NotReady;
    const bool isSeen = outcome == AdOutcome::Reward || outcome == AdOutcome::Close;
    if (isSeen && !co_await Cover()) outcome = AdOutcome::Close;
    if (!isSeen) co_await engine::NextFrame();
    Note(kind_, engine::TypeFor<AdOutcome>::Get().Name(static_cast<std::int64_t>(outcome)));
    if (outcome == AdOutcome::Reward) rewarded();
    if (isSeen) closed();
    else if (outcome != AdOutcome::Silent) displayFailed({1022, "The ad cannot be displayed"});
}

engine::Task<bool> FullScreenAd::Cover() {
    const engine::Ref<AdScreen> screen = CopyForTheRun("templates/ads/AdScreen").Get<AdScreen>();
    screen->Begin(SecondsOf("ads.seconds", kUsualSeconds), kind_ == AdKind::Rewarded);
    screen->tapped += [self = shared_from_this()] { self->clicked(); };
    TheAdNetwork().isShowing_ = true;
    const float volume = engine::TheSound().Volume();
    engine::TheSound().SetVolume(0);  // whatever the game plays
    co_await engine::NextFrame();
    displayed();
    infoChanged();
    paid({std::string(AdUnitName(kind_)), kSource, "Bidding", unitId_, kRevenue});
    co_await engine::Until([screen] { return !screen || screen->IsOver(); });
    TheAdNetwork().isShowing_ = false;
    engine::TheSound().SetVolume(volume);
    const bool wasWatched = screen && screen->WasWatched();
    if (screen) engine::Destroy(screen->Owner());
    co_return wasWatched;
}

// ---------------------------------------------------------------- the banner

engine::Task<> BannerAd::Fetch() {
    if (const std::optional<AdError> error = co_await AskForFill(AdKind::Banner)) loadFailed(*error);
    else loaded();
}

void BannerAd::Display() {
    if (!strip_) {
        strip_ = CopyForTheRun("templates/ads/AdBanner");
        strip_->GetBelow<engine::Button>()->clicked += [this] { clicked(); };
    }
    strip_->SetActive(true);
    const float pixels = engine::TheScreen().dpi / kDipsPerInch * kBannerDips;
    engine::RectBox::Need(strip_->Child(0)).SetHeight(pixels / engine::Canvas::PixelsOf(*strip_));
    Place(atTop_);
    Note(AdKind::Banner, "shown");
}

void BannerAd::Place(bool atTop) {
    atTop_ = atTop;
    if (!strip_) return;
    engine::RectBox& box = engine::RectBox::Need(strip_->Child(0));
    const float edge = atTop ? 1 : 0, height = box.Height();
    box.SetAnchors({0, edge}, {1, edge});
    box.SetPivot({0.5f, edge});
    box.SetAnchoredPosition(engine::Vec2(0));
    box.SetHeight(height);
}

void BannerAd::Hide() {
    if (!strip_ || !strip_->Active()) return;
    strip_->SetActive(false);
    Note(AdKind::Banner, "hidden");
}

// ---------------------------------------------------------------- the services

void AdNetwork::Init(const std::string& /*appKey*/, engine::Delegate<void()> onSuccess) {
    NextFrameCall(std::move(onSuccess));
}

void AdNetwork::Set(std::string_view name, std::string_view value) const {
    engine::TheJournal().Note("ad-sdk", fmt::format("{} = {}", name, value));
}

AdNetwork& TheAdNetwork() {
    static engine::PerRun<AdNetwork> network;
    return *network;
}

void AdQualityService::Initialize(const std::vector<std::string>& watchedUnits, bool isDebug) {
    engine::TheJournal().Note("ad-quality", fmt::format("watches {} units, debug {}", watchedUnits.size(), isDebug));
    NextFrameCall([this] { initialized(); });
}

void AdQualityService::OpenDashboard() const { engine::TheJournal().Note("ad-quality", "dashboard"); }

AdQualityService& TheAdQualityService() {
    static engine::PerRun<AdQualityService> service;
    return *service;
}

}  // namespace platform

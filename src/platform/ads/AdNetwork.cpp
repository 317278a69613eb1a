#include "platform/ads/AdNetwork.h"

#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/host/Journal.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "platform/ads/AdScreen.h"

namespace platform {
namespace {

constexpr int kUsualSeconds = 3;

AdOutcome OutcomeOf(AdKind kind) {
    const bool isRewarded = kind == AdKind::Rewarded;
    const char* key = isRewarded ? "ads.rewarded" : "ads.interstitial";
    const std::string name =
        engine::TheSettings().Text(key, engine::ThePreferences().Text(key, isRewarded ? "Reward" : "NotReady"));
    const auto outcome = engine::ArgumentTo<AdOutcome>(engine::Argument(name));
    return outcome == AdOutcome::Reward && !isRewarded ? AdOutcome::Close : outcome;
}

float Length() {
    constexpr const char* kKey = "ads.seconds";
    const engine::Preferences& set = engine::ThePreferences();  // a script's number is kept as whole when it is
    return engine::TheSettings().Float(kKey, set.Float(kKey, static_cast<float>(set.Int(kKey, kUsualSeconds))));
}

}  // namespace

AdNetwork& TheAdNetwork() {
    static engine::PerRun<AdNetwork> network;
    return *network;
}

engine::Task<> AdNetwork::Play(AdKind kind, engine::Delegate<void(AdOutcome)> ended) {
    AdOutcome outcome = showing_ ? AdOutcome::NotReady : OutcomeOf(kind);
    if (outcome == AdOutcome::Failure || outcome == AdOutcome::NotReady) co_await engine::NextFrame();
    else if (!co_await Cover(kind)) outcome = AdOutcome::Close;
    engine::TheJournal().Note("ad", std::string(kind == AdKind::Rewarded ? "video " : "interstitial ") +
                                        engine::TypeFor<AdOutcome>::Get().Name(static_cast<std::int64_t>(outcome)));
    if (ended) ended(outcome);
}

engine::Task<bool> AdNetwork::Cover(AdKind kind) {
    engine::Entity& object = engine::Copy(*engine::TheAssets().Load<engine::Template>("templates/ads/AdScreen"));
    engine::TheWorld().MakePersistent(object);
    const engine::Ref<AdScreen> screen = object.Get<AdScreen>();
    screen->Begin(Length(), kind == AdKind::Rewarded);
    showing_ = true;
    co_await engine::NextFrame();
    co_await engine::Until([screen] { return !screen || screen->IsOver(); });
    showing_ = false;
    const bool wasWatched = screen && screen->WasWatched();
    if (screen) engine::Destroy(screen->Owner());
    co_return wasWatched;
}

}  // namespace platform

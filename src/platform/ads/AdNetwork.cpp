#include "platform/ads/AdNetwork.h"

#include "engine/base/PerRun.h"
#include "engine/files/Settings.h"
#include "engine/host/Journal.h"
#include "engine/time/Task.h"

namespace platform {
namespace {

AdOutcome OutcomeOf(AdKind kind) {
    const bool isRewarded = kind == AdKind::Rewarded;
    const std::string name = engine::TheSettings().Text(isRewarded ? "ads.rewarded" : "ads.interstitial",
                                                        isRewarded ? "Reward" : "NotReady");
    const auto outcome = engine::ArgumentTo<AdOutcome>(engine::Argument(name));
    return outcome == AdOutcome::Reward && !isRewarded ? AdOutcome::Close : outcome;
}

}  // namespace

AdNetwork& TheAdNetwork() {
    static engine::PerRun<AdNetwork> network;
    return *network;
}

void AdNetwork::Show(AdKind kind, engine::Delegate<void(AdOutcome)> ended) {
    static constexpr auto play = [](AdKind which, engine::Delegate<void(AdOutcome)> call) -> engine::Task<> {
        const AdOutcome outcome = OutcomeOf(which);
        const bool isSeen = outcome == AdOutcome::Reward || outcome == AdOutcome::Close;
        TheAdNetwork().showing_ = isSeen;
        co_await engine::NextFrame();
        if (isSeen) co_await engine::RealSeconds(engine::TheSettings().Float("ads.seconds", 0.5f));
        TheAdNetwork().showing_ = false;
        engine::TheJournal().Note("ad", std::string(which == AdKind::Rewarded ? "video " : "interstitial ") +
                                            engine::TypeFor<AdOutcome>::Get().Name(static_cast<std::int64_t>(outcome)));
        if (call) call(outcome);
    };
    play(kind, std::move(ended));
}

}  // namespace platform

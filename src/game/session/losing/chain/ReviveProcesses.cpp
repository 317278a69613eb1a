#include "game/session/losing/chain/ReviveProcesses.h"

#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/session/losing/Revival.h"
#include "game/session/losing/ReviveSignals.h"
#include "game/session/losing/chain/GameplayProcess.h"
#include "game/session/tutorials/GameplayTutorialManager.h"

namespace game {
namespace {

using OnLoseProcess = GameplayProcess<OnLoseProcessContext>;
using GameplayOnLoseProcessHandler = GameplayProcessHandler<OnLoseProcessContext>;
using Revival::kSongMode;

// Beginners go on by themselves, after a second.
class GameplayTutorialReviveProcess final : public OnLoseProcess {
public:
    GameplayTutorialReviveProcess(int priority, SignalBus& signals) : OnLoseProcess(priority), signals_(signals) {}

    void Execute(const OnLoseProcessContext& context) override {
        if (!Revival::IsFreeInTutorial()) return PassOn(context);
        signals_.Fire(ReviveSignal());
        if (!Revival::HasFreeLeft()) return PassOn(context);
        AnalyticsHelper::LogEventSongReviveImpressionSafetyNet(Revival::Song(), kSongMode);
        GamePlayCore::Instance().Start(GoOnSoon());
    }

private:
    static engine::Routine GoOnSoon() {
        co_await engine::RealSeconds(1);
        if (!Revival::IsAwaited()) co_return;
        engine::Preferences& kept = engine::ThePreferences();
        kept.SetInt(Revival::kFreeGiven, kept.Int(Revival::kFreeGiven) + 1);
        Revival::GoOn();
        GamePlayCore::Instance().lockTap = false;
    }
    SignalBus& signals_;
};

// A kind of tile that is new to the player may be missed once.
class GameplayMechanicReviveProcess final : public OnLoseProcess {
public:
    GameplayMechanicReviveProcess(int priority, ITutorialManager<MusicTut>& tutorials)
        : OnLoseProcess(priority), tutorials_(tutorials) {}

    void Execute(const OnLoseProcessContext& context) override {
        const auto [isForgiven, tutorial] = tutorials_.CheckShowTutorial(context.TileFail.Get());
        if (!isForgiven) return PassOn(context);
        tutorials_.ShowTutorial(tutorial, [] {});
    }

private:
    ITutorialManager<MusicTut>& tutorials_;
};

// The continue popup asks.
class GameplayOldReviveVisualProcess final : public OnLoseProcess {
public:
    GameplayOldReviveVisualProcess(int priority, SignalBus& signals) : OnLoseProcess(priority), signals_(signals) {}

    void Execute(const OnLoseProcessContext& context) override {
        GamePlayCore::Instance().SetRewindContext(context);
        signals_.Fire(TriggerOldReviveVisualSignal());
    }

private:
    SignalBus& signals_;
};

// The revive screen asks, and is told how to get a video and how to end the play.
class GameplayReviveProcess final : public OnLoseProcess {
public:
    GameplayReviveProcess(int priority, SignalBus& signals) : OnLoseProcess(priority), signals_(signals) {
        messages_.Add(kReward, {this, &GameplayReviveProcess::OnRewarded});
    }
    void Dispose() override { messages_.Clear(); }

    void Execute(const OnLoseProcessContext& context) override {
        GamePlayCore::Instance().SetRewindContext(context);
        signals_.Fire(ShowReviveAdsPopupSignal{
            .TileFail = context.TileFail,
            .LowestTile = context.LowestTile,
            .TileFailPosition = context.TileFail ? context.TileFail->Position() : engine::Vec3(0),
            .OnReviveAdsTrigger = &OnReviveAds,
            .OnTimeOutRevive = &OnNotRevive});
        AnalyticsHelper::LogEventSongReviveImpression(Revival::Song(), kSongMode, RaceOr("reward_ads"));
    }

private:
    static constexpr MessageBusType kReward = MessageBusType::RewardForContinueGame;
    static const char* RaceOr(const char* usual) { return Revival::IsFreeInSongRace() ? "song_race_reward" : usual; }

    static void OnNotRevive() { Revival::Decline(); }
    static void OnReviveAds() {
        if (Revival::IsFreeInSongRace()) MessageBus::Announce({kReward, {}});
        else Revival::AskForVideo();
        Revival::LogClick(Revival::Count(), RaceOr("single"), RaceOr("reward_ads"));
    }
    void OnRewarded(const Message&) {
        if (!Revival::IsAwaited()) return;
        Revival::LogSuccess(Revival::Count(), RaceOr("reward_ads"));
        ++TheCounter().cache_ads_continue;
        AnalyticsHelper::LogEventSongReviveClick(Revival::Song(), Revival::Count(), true, kSongMode, RaceOr("ad"));
        Revival::Grant({.withShield = true, .withRewind = true});
    }
    SignalBus& signals_;
    MessageSubscriptions messages_;
};

// Ends the play when no other process has taken up the loss: it would stand still for ever.
class GameplayEndProcess final : public OnLoseProcess {
public:
    GameplayEndProcess() : OnLoseProcess(std::numeric_limits<int>::min()) {}
    void Execute(const OnLoseProcessContext&) override { Revival::Decline(); }
};

std::shared_ptr<GameplayOnLoseProcessHandler> MakeHandler(Container& container) {
    SignalBus& signals = container.Resolve<SignalBus>();
    GameplayOnLoseProcessHandler::Processes all{
        std::make_shared<GameplayMechanicReviveProcess>(10, container.Resolve<ITutorialManager<MusicTut>>()),
        std::make_shared<GameplayEndProcess>()};
    if (Revival::IsFreeInTutorial()) all.push_back(std::make_shared<GameplayTutorialReviveProcess>(100, signals));
    if (Revival::IsOfferedOnScreen()) {
        all.push_back(std::make_shared<GameplayReviveProcess>(-100, signals));
    } else if (PlayerDataService::Instance().IsTutorialDone()) {
        all.push_back(std::make_shared<GameplayOldReviveVisualProcess>(-100, signals));
    }
    return std::make_shared<GameplayOnLoseProcessHandler>(std::move(all));
}

}  // namespace

void RegisterOnGameLoseProcesses(ContainerBuilder& builder) {
    DeclareSignal<ReplayButtonClickedSignal>(builder);
    DeclareSignal<ReviveInsufficientCoinsSignal>(builder);
    DeclareSignal<ReviveTimeCountdownSignal>(builder);
    DeclareSignal<ReviveTimeOutSignal>(builder);
    DeclareSignal<TriggerOldReviveVisualSignal>(builder);
    builder.Register<GameplayOnLoseProcessHandler>(Lifetime::Scoped, &MakeHandler);
}

}  // namespace game

/*
 * Decides what follows a lost round through a chain of processes, where one either takes the round
 * or hands it to the next with PassOn. The offer is the one process that spans time: it fires a
 * signal carrying two callbacks and then waits for an answer, perhaps through a video. Its flags
 * isOpen_ and isWaiting_ keep a late or doubled answer from reviving or ending the play twice.
 * Revive is shared with the coin payment of the revive screen.
 */
#include "game/session/losing/ReviveProcesses.h"

#include "engine/time/Task.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/PlayerDataService.h"
#include "game/sdk/playback/Session.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/losing/ReviveSignals.h"
#include "game/session/tutorials/GameplayTutorialManager.h"
#include "game/tiles/Counter.h"

namespace game {
namespace {

constexpr const char* kMode = "normal";

GamePlaySceneController* Scene() { return GamePlayCore::Instance().SceneController(); }

// TutorialFlow may be absent, so it is tested before freeRevive is read.
bool IsFreeInTutorial() {
    const GameConfigFirebase& config = ConfigManager::Instance().GameConfigsFrb();
    return !PlayerDataService::Instance().IsTutorialDone() && config.TutorialFlow && config.TutorialFlow->freeRevive &&
           config.revive_tutorial.enable;
}

// Gives the player a second before the play goes on; taps are unlocked after Continue, not before.
engine::Routine GoOnSoon() {
    co_await engine::Seconds(1);
    GamePlayCore::Instance().Continue();
    GamePlayCore::Instance().lockTap = false;
}

}  // namespace

void InstallOnLoseProcesses(ContainerBuilder& builder) {
    builder.Register<GameplayOnLoseProcessHandler>(Lifetime::Scoped, [](Container& container) {
        auto* signals = container.TryResolve<SignalBus>();
        auto* tutorials = container.TryResolve<ITutorialManager<MusicTut>>();
        // Whether the tutorial is done is asked once, when the handler is built. Finishing it
        // later adds no offer until a new handler is built. The signal bus and the tutorials may
        // be null here, and the first two processes test for that themselves.
        return std::make_shared<GameplayOnLoseProcessHandler>(GameplayOnLoseProcessHandler::Processes{
            std::make_shared<GameplayTutorialReviveProcess>(signals),
            std::make_shared<GameplayMechanicReviveProcess>(tutorials),
            PlayerDataService::Instance().IsTutorialDone() ? std::make_shared<GameplayReviveProcess>(signals) : nullptr,
            std::make_shared<GameplayEndProcess>()});
    });
}

// Raises numContinue, so callers that log the count read it beforehand. The rewind starts after
// Continue and relies on the context handed to the core when the offer was made.
void Revive(SignalBus* signals, bool rewinds) {
    GamePlayCore& core = GamePlayCore::Instance();
    core.ActivateShield();
    if (signals) signals->Fire(ReviveSignal());
    core.Continue();
    if (const auto* scene = Scene(); scene && scene->session) ++scene->session->numContinue;
    if (rewinds) core.StartRewind();
}

// Neither activates the shield nor raises numContinue, unlike Revive. The delayed part runs as a
// routine of the core, since a process is no component.
void GameplayTutorialReviveProcess::Execute(const OnLoseProcessContext& context) {
    if (!IsFreeInTutorial()) return PassOn(context);
    if (signals_) signals_->Fire(ReviveSignal());
    GamePlayCore& core = GamePlayCore::Instance();
    AnalyticsHelper::LogEventSongReviveImpression(core.Song(), kMode, "free");
    core.Start(GoOnSoon());
}

void GameplayMechanicReviveProcess::Execute(const OnLoseProcessContext& context) {
    if (!tutorials_) return PassOn(context);
    // The tile that was missed decides whether the loss is forgiven. If it is, the tutorial takes
    // over and nothing further down the chain runs, neither the offer nor the end.
    const auto [isForgiven, tutorial] = tutorials_->CheckShowTutorial(context.TileFail.Get());
    if (!isForgiven) return PassOn(context);
    tutorials_->ShowTutorial(tutorial, {});
}

// Last in the chain, so it does not pass on.
void GameplayEndProcess::Execute(const OnLoseProcessContext&) {
    if (GamePlaySceneController* scene = Scene()) scene->EndGame("user_failed");
}

// --- the offer

void GameplayReviveProcess::Execute(const OnLoseProcessContext& context) {
    GamePlayCore& core = GamePlayCore::Instance();
    // Set before the signal is fired, so that an answer given from within the listener already
    // counts.
    isOpen_ = true;
    core.SetRewindContext(context);
    AnalyticsHelper::LogEventSongReviveImpression(core.Song(), kMode,
                                                  core.IsFreeReviveSongRace ? "song_race_reward" : "reward_ads");
    // LowestTile may be empty, but TileFail must be set, because its position is read here. The
    // listener answers through one of the two callbacks.
    signals_->Fire(ShowReviveAdsPopupSignal{.TileFail = context.TileFail,
                                            .LowestTile = context.LowestTile,
                                            .TileFailPosition = context.TileFail->Position(),
                                            .OnReviveAdsTrigger = {this, &GameplayReviveProcess::OnReviveAds},
                                            .OnTimeOutRevive = {this, &GameplayReviveProcess::OnNotRevive}});
}

void GameplayReviveProcess::OnNotRevive() {
    // Clears the flag while testing it: a second no, or one that follows a granted revive, ends
    // nothing.
    if (!std::exchange(isOpen_, false)) return;
    if (GamePlaySceneController* scene = Scene()) scene->EndGame("user_failed");
}

void GameplayReviveProcess::OnReviveAds() {
    // The offer stays open while the video runs, so isWaiting_ is what stops a second tap from
    // requesting another.
    if (!isOpen_ || isWaiting_) return;
    const GamePlayCore& core = GamePlayCore::Instance();
    const int count = Scene()->session->numContinue;
    AnalyticsHelper::LogEventSongRevive(core.Song(), count, kMode,
                                        core.IsFreeReviveSongRace ? "song_race_reward" : "single");
    if (core.IsFreeReviveSongRace) return Grant();
    // Flag and listeners are in place before the video is requested, so a failure reported at once
    // is still heard.
    isWaiting_ = true;
    MessageBus& bus = MessageBus::Instance();
    bus.Subscribe(MessageBusType::RewardForContinueGame, {this, &GameplayReviveProcess::OnRewarded});
    bus.Subscribe(MessageBusType::RewardClose, {this, &GameplayReviveProcess::OnClosed});
    AdHelper::eventHook() += {this, &GameplayReviveProcess::OnAdsEvent};
    AdHelper::ShowRewardedVideoAds(RewardType::ContinueGame, "ContinuePopup");
}

void GameplayReviveProcess::StopWaiting() {
    // Makes repeated calls harmless: Grant, the closing of the video, a failure and the destructor
    // all come through here, whether or not a video was requested.
    if (!std::exchange(isWaiting_, false)) return;
    AdHelper::eventHook() -= {this, &GameplayReviveProcess::OnAdsEvent};
    MessageBus* bus = MessageBus::GetInstance(false);
    // The bus may be gone by the time the destructor runs.
    if (!bus) return;
    bus->Unsubscribe(MessageBusType::RewardForContinueGame, {this, &GameplayReviveProcess::OnRewarded});
    bus->Unsubscribe(MessageBusType::RewardClose, {this, &GameplayReviveProcess::OnClosed});
}

void GameplayReviveProcess::OnRewarded(const Message&) { Grant(); }

// Every video closes; the reward, if there is one, is announced before that.
void GameplayReviveProcess::OnClosed(const Message&) {
    // After a reward this finds nothing to do: Grant has already unsubscribed and cleared isOpen_,
    // so the closing video does not end the play.
    StopWaiting();
    OnNotRevive();
}

void GameplayReviveProcess::OnAdsEvent(const AdsEvent& event) {
    // These three mean that no video will come, which counts as a no. Other advertisement events
    // leave the offer waiting.
    const bool isMissing = event.type == AdsEventType::REWARD_ADS_LOAD_FAILED ||
                           event.type == AdsEventType::REWARD_ADS_SHOW_FAILED ||
                           event.type == AdsEventType::REWARD_ADS_SHOW_NOTREADY;
    if (!isMissing) return;
    StopWaiting();
    OnNotRevive();
}

void GameplayReviveProcess::Grant() {
    StopWaiting();
    if (!std::exchange(isOpen_, false)) return;
    const GamePlayCore& core = GamePlayCore::Instance();
    // Read before Revive raises it. On the first revive count is 0, so the success is logged as 1
    // while the click event gets 0.
    const int count = Scene()->session->numContinue;
    const bool isFree = core.IsFreeReviveSongRace;
    AnalyticsHelper::LogAnalyticDic("continue_success",
                                    {{"by", isFree ? "song_race_reward" : "reward_ads"}, {"count", count + 1}});
    ++TheCounter().cache_ads_continue;
    AnalyticsHelper::LogEventSongReviveClick(core.Song(), count, true, kMode, isFree ? "song_race_reward" : "ad");
    Revive(signals_, true);
}

}  // namespace game

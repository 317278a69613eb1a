/*
 * Answers whether a lost play may be taken up again and on what terms, then carries out the
 * choice. No state is kept here: the queries read the scene, the configuration and the preferences
 * afresh, so their answers can change between two calls. Offers ask the queries first and then
 * call Grant or Decline, which both check IsAwaited before they touch the play. GoOn has no such
 * check and leaves it to its caller.
 */
#include "game/session/losing/Revival.h"

#include "engine/files/Preferences.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/IDFAHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/sdk/playback/Session.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/session/losing/ReviveSignals.h"

namespace game::Revival {
namespace {

// Null without a core, so the queries built on it answer false or zero outside a play.
GamePlaySceneController* Scene() {
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    return core ? core->SceneController() : nullptr;
}

Session* PlaySession() { return Scene() ? Scene()->session.get() : nullptr; }

}  // namespace

// Needs a current song, because the pointer is dereferenced without a test.
const ConfigSongDataItem& Song() { return *GlobalService::Instance().CurrentSongPlay(); }
int Count() { return PlaySession() ? PlaySession()->numContinue : 0; }

// Scene() is tested first: it is null when there is no core, so Instance() is reached only once
// one is known to exist.
bool IsAwaited() { return Scene() && !Scene()->IsOver() && GamePlayCore::Instance().isEnded; }

bool IsFreeInTutorial() {
    const auto& flow = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
    return !PlayerDataService::Instance().IsTutorialDone() && flow && flow->freeRevive;
}

// With `enable` set the number is unlimited. Otherwise an amount of 2 allows a revive when 0 or 1
// were given and refuses at 2. The counter is only read here; whoever gives the revive has to
// raise it.
bool HasFreeLeft() {
    const ReviveTutorialConfig& free = ConfigManager::Instance().GameConfigsFrb().revive_tutorial;
    return IsFreeInTutorial() && (free.enable || engine::ThePreferences().Int(kFreeGiven) < free.freeReviveAmount);
}

bool IsFreeInSongRace() {
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    return core && core->IsFreeReviveSongRace;
}

bool HasMascot() {
    const auto& visual = Singleton::FeatureConfig().ReviveVisual;
    return visual.IsEnabled() && visual.Config().ReviveVisual != ReviveVisual::Old;
}

bool IsOfferedOnScreen() {
    return PlayerDataService::Instance().IsTutorialDone() &&
           (HasMascot() || GlobalService::Instance().IsLavaQuestMode());
}

void Grant(Terms terms) {
    if (!IsAwaited()) return;
    GamePlayCore& core = GamePlayCore::Instance();
    if (terms.withShield) core.ActivateShield();
    // Fired before the play moves on and before numContinue goes up, so a listener called at once
    // still reads the old count.
    if (core.Signals()) core.Signals()->Fire(ReviveSignal());
    GoOn();
    if (Session* session = PlaySession()) ++session->numContinue;
    int& told = TheCounter().continue_count;  // without it the song would end as a full combo
    // Raises the counter to this play's count but never lowers it: 0 becomes 1 after the first
    // revive, while a 3 stays 3.
    told = std::max(told, Count());
    if (terms.withRewind) core.StartRewind();
}

void GoOn() {
    GamePlayCore& core = GamePlayCore::Instance();
    core.Continue();
    if (!GamePlayLoseLogic::Instance().GetLowestTile()) core.Resume();  // no tile is left whose tap would do it
}

void Decline() {
    if (IsAwaited()) Scene()->EndGame("user_failed", false);
}

// The video is requested inside the callback, so it waits until the helper calls back.
void AskForVideo() {
    IDFAHelper::CheckAndShowPopupToViewRW(
        [] { AdHelper::ShowRewardedVideoAds(TypeReward::ContinueGame, "ContinuePopup", "reborn"); }, "revive");
}

// Takes the count from before the revive. For the first one numContinue is 0: the song event gets
// 0, the numbered event 1.
void LogClick(int numContinue, const char* reviveType, const char* by) {
    AnalyticsHelper::LogEventSongRevive(Song(), numContinue, kSongMode, reviveType);
    AnalyticsHelper::LogEventWithNumber("song_revive", "pref_continue_click_counter",
                                        AnalyticsHelper::LOG_CONTINUE_CLICK_LIST,
                                        {{"by", by}, {"count", numContinue + 1}});
}

// Pass the count read before Grant, which raises it; read afterwards, the first success would be
// logged as 2.
void LogSuccess(int numContinue, const char* by) {
    AnalyticsHelper::LogAnalyticDic("continue_success", {{"by", by}, {"count", numContinue + 1}});
}

void LogOption(const char* option) { AnalyticsHelper::LogSongFailOptionClick(Song(), option, kSongMode); }

}  // namespace game::Revival

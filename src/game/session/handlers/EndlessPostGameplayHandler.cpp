/*
 * Leads an endless play through its rounds. The end of the first brings up a question whose
 * answers start the next round or quit; the second runs straight into the third, and the third
 * quits. Storing a result is a separate step that does not depend on these choices.
 */
#include "game/session/handlers/EndlessPostGameplayHandler.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/audio/AudioEffectManager.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/ChangeSyncLineBaseOnTouch.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/inventory/Counter.h"
#include "game/result/PlaySettlement.h"
#include "game/sdk/playback/Session.h"
#include "game/session/GamePlaySceneController.h"

namespace game {
namespace {

// Loops count from 0, so this is the third round.
constexpr int kLastRound = 2;

// Null without a scene controller or a session, so callers check before they log.
Session* SessionOf(const GamePlayCore& core) {
    const GamePlaySceneController* controller = core.SceneController();
    return controller ? controller->session.get() : nullptr;
}

void StartNextRound(GamePlayCore& core) {
    core.RestartLoop();
    if (const Session* session = SessionOf(core)) session->LogStart("song_start_endless_loop");
}

}  // namespace

void EndlessPostGameplayHandler::HandleRoundEnd(GamePlayCore&, int loop) {
    if (loop == 0) AudioEffectManager::Instance().PlayEndLess();
}

void EndlessPostGameplayHandler::ProcessResult(GamePlayCore&) { StoreRound(&scope_); }

void EndlessPostGameplayHandler::HandleSongComplete(GamePlayCore& core) {
    // Loop 0 asks, loop 1 restarts at once, and loop 2 quits.
    if (core.IsFirstLoop()) AskToGoOn(core);
    else if (core.currentLoop == kLastRound) core.QuitGame();
    else StartNextRound(core);
    // Reached from each branch, so every completed round is logged, not just the last.
    if (const Session* session = SessionOf(core)) session->LogEnd("user_complete_song");
}

void EndlessPostGameplayHandler::AskToGoOn(GamePlayCore& core) {
    GamePlaySceneController* controller = core.SceneController();
    // Without a scene controller nobody can show the question, so the play ends here.
    if (!controller) return core.QuitGame();
    // The line goes back before the popup opens, since the view takes the line's height for its
    // play button.
    if (auto* line = engine::TheWorld().FindAny<ChangeSyncLineBaseOnTouch>()) line->ResetPerfectLine();
    const auto hideInvitation = [&core] {
        // What is hidden is the parent of noteResume, and either of them may be missing.
        engine::Entity* invitation = core.noteResume ? core.noteResume->Owner().Parent() : nullptr;
        if (invitation) invitation->SetActive(false);
    };
    // Refusing and running out of time both quit; they differ only in the answer that is logged,
    // "end" or "no_option".
    controller->ShowEndlessPopup({core, hideInvitation},
                                 {.OnPlayEndlessMode = {core, [&core] { EnterEndlessMode(core); }},
                                  .OnCancelEndlessMode = {core, [&core] { RejectEndlessMode(core, "end"); }},
                                  .OnOutOfTime = {core, [&core] { RejectEndlessMode(core, "no_option"); }},
                                  .OnPlayMultiDiff = GetMultiDiffCallback()});
}

void EndlessPostGameplayHandler::EnterEndlessMode(GamePlayCore& core) {
    // The loop is restarted first, so whoever hears the message below finds the next round already
    // begun.
    StartNextRound(core);
    MessageBus::Announce({MessageBusType::GameplayEndlessStart, {}});
    AnalyticsHelper::LogSongEndlessMode(core.Song(), "enter", "normal");
}

void EndlessPostGameplayHandler::RejectEndlessMode(GamePlayCore& core, const char* answer) {
    // Set for a refusal and for a time-out alike.
    TheCounter().user_not_play_endless = true;
    AnalyticsHelper::LogSongEndlessMode(core.Song(), answer, "normal");
    core.QuitGame();
}

}  // namespace game

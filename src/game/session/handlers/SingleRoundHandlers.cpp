/*
 * Ends the play after its only round. Both handlers quit on completion, but they store the result
 * in different ways, and the second also logs the end.
 */
#include "game/session/handlers/SingleRoundHandlers.h"

#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/container/Container.h"
#include "game/kit/signals/SignalBus.h"
#include "game/result/PlaySettlement.h"
#include "game/sdk/playback/Session.h"
#include "game/session/GamePlaySceneController.h"

namespace game {

void NormalPostGameplayHandler::ProcessResult(GamePlayCore&) { StoreRound(&scope_); }
void NormalPostGameplayHandler::HandleSongComplete(GamePlayCore& core) { core.QuitGame(); }

void LavaQuestGameplayHandler::ProcessResult(GamePlayCore&) { StoreEventSong(scope_.TryResolve<SignalBus>()); }
void LavaQuestGameplayHandler::HandleSongComplete(GamePlayCore& core) {
    core.QuitGame();
    // The controller and its session may each be missing; the play has quit by then, and only the
    // log entry is left out.
    if (const auto* controller = core.SceneController(); controller && controller->session) {
        controller->session->LogEnd("user_complete_song_lava_quest");
    }
}

}  // namespace game

// Whether a lost play may go on, and who is asked how.
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/player/PlayerDataService.h"
#include "game/sdk/playback/Session.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/losing/ReviveProcesses.h"

namespace game {

bool GamePlaySceneController::CanContinue() const {
    if (GamePlayCore::Instance().isActiveShield()) return false;
    if (!PlayerDataService::Instance().IsTutorialDone()) return true;
    return session && session->numContinue < ConfigManager::Instance().GameConfigsFrb().maxContinuePerGame;
}

void GamePlaySceneController::ProgressWhenGameLose(const OnLoseContext& context) {
    if (isOver_) return;
    const bool canContinue = CanContinue();
    const auto& tutorial = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
    const bool isFree = !PlayerDataService::Instance().IsTutorialDone() && tutorial && tutorial->freeRevive;
    const char* reviveType = isFree                                          ? "free"
                             : GamePlayCore::Instance().IsFreeReviveSongRace ? "free_song_race"
                                                                             : "single";
    AnalyticsHelper::LogSongFail(*songItem, isFree || canContinue, reasonGameLose, "normal", reviveType);
    if (!canContinue || !onLoseHandler_) return EndGame("saga_failed");
    onLoseHandler_->Execute({context.TileFailed, context.LowestTile, true, reasonGameLose});
}

}  // namespace game

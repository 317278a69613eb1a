/*
 * Quits the play as soon as it is told that the song is complete.
 */
#include "game/tiles/IPostGameplayHandler.h"

#include "game/gameplay/engine/GamePlayCore.h"

namespace game {

void NormalPostGameplayHandler::HandleSongComplete(GamePlayCore& core) { core.QuitGame(); }

}  // namespace game

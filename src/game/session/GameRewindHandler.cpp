#include "game/session/GameRewindHandler.h"

#include "game/gameplay/engine/GamePlayCore.h"

namespace game {

void GameRewindHandler::StartRewindGame() {
    core_.Resume();
    core_.StartWaitingForStartShield(context_.LowestTile);
}

}  // namespace game

#include "game/session/GamePlayLoseLogic.h"

#include "game/gameplay/engine/GamePlayCore.h"
#include "game/session/GamePlaySceneController.h"

namespace game {
namespace {

engine::PerRun<engine::Event<const OnLoseProcessContext&>> lost;

}  // namespace

engine::Event<const OnLoseProcessContext&>& GamePlayLoseLogic::OnGameLose() { return *lost; }

void GamePlayLoseLogic::OnCreated() { GamePlayCore::Instance().OnLoseGame += {this, &GamePlayLoseLogic::OnLose}; }

void GamePlayLoseLogic::OnLose() const {
    GamePlayCore& core = GamePlayCore::Instance();
    OnLoseProcessContext context;
    context.TileFail = core.Taps().lastDieTile;
    if (!core.activeTiles.empty()) context.LowestTile = core.activeTiles.front();
    if (const GamePlaySceneController* session = core.SceneController()) {
        context.ReasonGameLose = session->reasonGameLose;
    }
    OnGameLose()(context);
}

}  // namespace game

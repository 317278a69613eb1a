#include "game/home/widgets/loading/RandomHintLoadingMainGame.h"

#include "game/config/app/GameConst.h"

namespace game {

void RandomHintLoadingMainGame::OnEnabled() {
    if (hintInScene == HintInScene::MAINGAME) ++GameConst::OfRun().HINT_GAMEPLAY;
}

}  // namespace game

#include "game/session/loading/RandomHintLoadingMainGameUGUI.h"

#include "game/config/app/GameConst.h"

namespace game {

void RandomHintLoadingMainGameUGUI::OnEnabled() {
    if (scene == HintInScene::MAINGAME) ++GameConst::OfRun().HINT_GAMEPLAY;
}

}  // namespace game

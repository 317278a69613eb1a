#include "engine/host/App.h"
#include "engine/scene/Scenes.h"
#include "game/safemode/tabbyfray/assets/PoolMgr.h"
#include "game/safemode/tabbyfray/panels/GameEndPanel.h"
#include "game/safemode/tabbyfray/panels/MagicPanel.h"
#include "game/safemode/tabbyfray/panels/RestartPanel.h"

namespace game::tabbyfray {

void GameEndPanel::ClickBtn(std::string btnName) {
    if (btnName == "btnExit") engine::TheApp().Quit();
}
void RestartPanel::ClickBtn(std::string btnName) {
    if (btnName == "btnBack") return engine::Log("btnBack click!");
    if (btnName != "btnRestart") return;
    HideMe();
    PoolMgr::Instance().ClearPool();
    engine::TheScenes().Load("tabbyfray/TimerScene");
}

}  // namespace game::tabbyfray

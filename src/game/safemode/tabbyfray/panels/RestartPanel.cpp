#include "game/safemode/tabbyfray/panels/RestartPanel.h"

#include "engine/scene/Scenes.h"
#include "game/safemode/tabbyfray/assets/PoolMgr.h"

namespace game::tabbyfray {

void RestartPanel::ClickBtn(std::string btnName) {
    if (btnName == "btnBack") return engine::Log("btnBack click!");
    if (btnName != "btnRestart") return;
    HideMe();
    PoolMgr::Instance().ClearPool();
    engine::TheScenes().Load("tabbyfray/TimerScene");
}

}  // namespace game::tabbyfray

#include "game/safemode/tabbyfray/panels/GameEndPanel.h"

#include "engine/host/App.h"

namespace game::tabbyfray {

void GameEndPanel::ClickBtn(std::string btnName) {
    if (btnName == "btnExit") engine::TheApp().Quit();
}

}  // namespace game::tabbyfray

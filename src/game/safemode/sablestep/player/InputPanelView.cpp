#include "game/safemode/sablestep/player/InputPanelView.h"

#include "engine/input/Touchable.h"
#include "game/safemode/sablestep/Tagged.h"
#include "game/safemode/sablestep/player/PlayerController.h"

namespace game::sablestep {

void InputPanelView::OnFirstFrame() {
    TakeTagged(playerController, "Player");
    const auto bind = [&](const engine::Ref<engine::Touchable>& button, void (PlayerController::*call)()) {
        button->pressed.Clear();
        button->pressed += {playerController.Get(), call};
    };
    bind(pauseButton, &PlayerController::PauseCallback);
    bind(dashLeftButton, &PlayerController::DashLeftCallback);
    bind(dashRightButton, &PlayerController::DashRightCallback);
    bind(jumpButton, &PlayerController::JumpCallback);
    bind(swingButton, &PlayerController::SwingCallback);
}

}  // namespace game::sablestep

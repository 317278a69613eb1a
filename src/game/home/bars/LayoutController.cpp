#include "game/home/bars/LayoutController.h"

#include "game/kit/logging/LogV2.h"

namespace game {

void LayoutController::OnSetMainMenuState(const Message& message) {
    const MainMenuState* state = message.data.Find<MainMenuState>();
    if (!state) LogV2::LogError("obj null, set state layout error");
    else if (*state != currentState) InitState(*state);
}

void LayoutController::InitState(MainMenuState state) {
    currentState = state;
    RefreshPanelState();
}

void LayoutController::RefreshPanelState() const {
    using enum MainMenuState;
    if (currentState == None || currentState == HideTopBar) {
        return LogV2::LogError(std::string("Fail to set State MainMenu, currentState : ") +
                               (currentState == None ? "None" : "HideTopBar"));
    }
    animTop->SetActiveLocal(currentState == ShowTopBar || currentState == ShowAll);
    if (currentState == HideAll) animBot->SetActive(false);
    else animBot->SetActiveLocal(currentState != ShowTopBar);
}

}  // namespace game

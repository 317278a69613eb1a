#pragma once
#include "game/app/IMenuScene.h"
#include "game/kit/bus/MessageBus.h"
#include "game/ui/slides/MenuAnimItem.h"

namespace game {

// Slides the top and the bottom bar of the home screen in and out, as the message SetMainMenuState says.
class LayoutController : public engine::Component {
public:
    engine::Ref<MenuAnimItem> animTop, animBot;
    MainMenuState currentState = MainMenuState::None;

    void InitState(MainMenuState state);
    void RefreshPanelState() const;
    DESCRIBED(LayoutController, animTop, animBot)

private:
    void OnEnabled() override {
        messages_.Add(MessageBusType::SetMainMenuState, {this, &LayoutController::OnSetMainMenuState});
    }
    void OnDisabled() override { messages_.Clear(); }
    void OnSetMainMenuState(const Message& message);
    MessageSubscriptions messages_;
};

// Holds the two bars of an older menu.
class MainMenuGUI : public engine::Component {
public:
    engine::Ref<MenuAnimItem> top, bot;
    DESCRIBED(MainMenuGUI, top, bot)
};

}  // namespace game

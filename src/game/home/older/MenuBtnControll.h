#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/MergeSceneType.h"

namespace engine {
class Graphic;
}  // namespace engine

namespace game {

class ScaleAnimBar;
class TimerSwichBtnMenu;

// A button of the older bottom bar: opens the older tab host on its tab.
class MenuBtnControll : public engine::Component {
public:
    engine::Ref<ScaleAnimBar> objActiveBar;
    engine::Ref<engine::Entity> objIcon;  // bounces when the tab is chosen
    MergeSceneType type = MergeSceneType::NONE;
    engine::Ref<TimerSwichBtnMenu> myTimer;
    engine::Ref<engine::Graphic> myTxt;
    engine::Color disableColor, enableColor;

    void OnClick() const;
    void ChangeScene() const;
    void ToggleBtn(bool isOn) const;
    void SetActive() const;  // shows it as the chosen one
    DESCRIBED(MenuBtnControll, objActiveBar, objIcon, type, myTimer, myTxt, disableColor, enableColor, OnClick,
              ToggleBtn)

private:
    void OnCreated() override { messages_.Add(MessageBusType::LockSwapMainMenu, {this, &MenuBtnControll::OnLockSwap}); }
    void OnLockSwap(const Message& message) { lockSwap = message.data.Or(lockSwap); }
    bool lockSwap = false;
    MessageSubscriptions messages_;
};

}  // namespace game

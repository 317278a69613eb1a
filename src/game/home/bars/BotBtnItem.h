#pragma once
#include "game/home/bars/TabButton.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class ScaleAnimBar;
class VisualState;

// The tab button of the earlier bottom bars: a shared line slides to the chosen one.
class BotBtnItem : public TabButton {
public:
    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Label> _displayText;
    engine::Ref<ScaleAnimBar> _activeBar;
    engine::Ref<VisualState> _buttonVisualState;  // 1 while it is chosen
    engine::Color inactiveColor;

    void SetActive(bool isActive) override;
    DESCRIBED(BotBtnItem, _button, _displayText, _activeBar, _buttonVisualState, inactiveColor)
};

// A search button on the bar, seen only on the discovery tab.
class DiscoveryBotBtnItem : public engine::Component {
public:
    engine::Ref<engine::Entity> SearchBtn;

    void OnSearchClick() const;
    DESCRIBED(DiscoveryBotBtnItem, SearchBtn, OnSearchClick)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    MessageSubscriptions messages_;
};

}  // namespace game

#pragma once
#include "game/home/bars/TabButton.h"

namespace engine {
class Button;
class CanvasGroup;
class Graphic;
class Label;
class LayoutItem;
}  // namespace engine

namespace game {

// A button of the home screen's bottom bar. It fades between its selected and its unselected look.
class HomeTabButton : public TabButton {
public:
    engine::Ref<engine::Label> _displayText;  // seen while it is not selected
    engine::Color _inactiveColor;
    engine::Ref<engine::Graphic> _iconInactive, _iconActive, _activeBG;
    engine::Ref<engine::Component> _tweenAnimation;  // runs only while it is selected
    engine::Ref<engine::CanvasGroup> _buttonCanvasGroup;
    engine::Ref<engine::LayoutItem> _layoutElement;

    void SetActive(bool isActive) override;
    void SetVisiblity(bool isVisible);  // hidden, it takes no room in the bar
    void SetPreferredWidth(float width);
    void SetRoom(float width);  // the width in the bar, while the button is visible
    DESCRIBED(HomeTabButton, _displayText, _inactiveColor, _iconInactive, _iconActive, _activeBG, _tweenAnimation,
              _buttonCanvasGroup, _layoutElement)

private:
    void OnCreated() override;
    void OnVisible(bool isVisible) override;
    void AnalyticBtnClick(MergeSceneType tab) const override;
    void FadeAnim(const engine::Ref<engine::Graphic>& graphic, bool isActive) const;

    engine::Ref<engine::Button> _button;
    float _originalPreferredWidth = 0;
};

}  // namespace game

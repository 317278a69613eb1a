#pragma once
#include "game/home/bars/BottomBarSignals.h"
#include "game/home/bars/TabButton.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"

namespace engine {
class Button;
class CanvasGroup;
class Graphic;
class Label;
class LayoutItem;
}  // namespace engine

namespace game {

class SignalBus;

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
    void SetRoom(float width);  // that it takes while it is seen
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

// The bottom bar: hides itself from new players, and shows the buttons of the tabs that the home screen lists.
class HomeBottomBarController : public engine::Component, public Injected<HomeBottomBarController> {
public:
    void Construct(SignalBus& signalBus) { _signalBus = &signalBus; }
    DESCRIBED(HomeBottomBarController)

private:
    void OnCreated() override;
    void OnDestroyed() override { signals_.Dispose(); }
    void SetupBottomBar(const SetupBottomBarSignal& signal);
    void ShareRoom(const std::vector<MergeSceneType>& tabs) const;

    SignalBus* _signalBus = nullptr;
    SubscriptionBag signals_;
    std::vector<engine::Ref<HomeTabButton>> _botBtnItems;
};

}  // namespace game

#pragma once
#include "engine/base/DateTime.h"
#include "game/home/bars/BottomBarSignals.h"
#include "game/home/bars/TabButton.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace game {

class ScaleAnimBar;
class SignalBus;
class VisualState;

// The countdown on a tab's button: 01:02:03, 02:03 or 03, grey while what it counts to is locked. It shows itself when
// the signal BotItemTimerNotification names its tab.
class BotBtnItemTimer : public engine::Component, public Injected<BotBtnItemTimer> {
public:
    engine::Ref<engine::Label> _timerText;
    engine::Ref<engine::Image> _background;

    void Construct(SignalBus* signalBus);
    void SetUp(const BotItemTimerNotification& data);
    void StartTimer(engine::TimeSpan duration);
    static std::string Format(engine::TimeSpan left);
    DESCRIBED(BotBtnItemTimer, _timerText, _background)

private:
    void OnNotification(const BotItemTimerNotification& data);
    engine::Routine TimerTick(engine::TimeSpan left);
    engine::Started ticking_;
};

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

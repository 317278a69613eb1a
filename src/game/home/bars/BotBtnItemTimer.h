#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/text/Format.h"
#include "game/home/bars/BottomBarSignals.h"
#include "game/kit/container/Injected.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class SignalBus;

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

}  // namespace game

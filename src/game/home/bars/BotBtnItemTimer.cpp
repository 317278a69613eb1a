#include "game/home/bars/BotBtnItemTimer.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/home/bars/TabButton.h"
#include "game/kit/signals/SignalBus.h"

namespace game {

// It is hidden, and so not created, until it first has something to show.
void BotBtnItemTimer::Construct(SignalBus* signalBus) {
    if (signalBus) signalBus->Subscribe<BotItemTimerNotification>({this, &BotBtnItemTimer::OnNotification});
}

void BotBtnItemTimer::OnNotification(const BotItemTimerNotification& data) {
    const TabButton* button = Owner().GetAbove<TabButton>();
    Owner().SetActive(button && button->SceneType() == data.SceneType);
    if (Owner().OwnActive()) SetUp(data);
}

void BotBtnItemTimer::SetUp(const BotItemTimerNotification& data) {
    StartTimer(data.TimeSpan);
    _background->values.Set("_EffectAmount", data.IsLockedState ? 1.f : 0.f);
}

void BotBtnItemTimer::StartTimer(engine::TimeSpan duration) {
    ticking_.End();
    ticking_ = StartStep(TimerTick(duration));
}

std::string BotBtnItemTimer::Format(engine::TimeSpan left) {
    if (left.ticks <= 0) return "00:00";
    const char* form = left.Hours() >= 1 ? "{0:D2}:{1:D2}:{2:D2}" : left.Minutes() >= 1 ? "{1:D2}:{2:D2}" : "{2:D2}";
    return engine::Format(form, left.Hours(), left.Minutes(), left.Seconds());
}

// By real time, so that it is right after a pause, also one in which the device slept.
engine::Routine BotBtnItemTimer::TimerTick(engine::TimeSpan left) {
    const double end = engine::TheClock().RealWithSleep() + left.TotalSeconds();
    for (; left.ticks > 0; left = engine::TimeSpan::FromSeconds(end - engine::TheClock().RealWithSleep())) {
        _timerText->text = Format(left);
        co_await engine::RealSeconds(1);
    }
    _timerText->text = Format({});
}

}  // namespace game

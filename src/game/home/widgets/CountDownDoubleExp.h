#pragma once
#include "engine/base/DateTime.h"
#include "game/kit/bus/MessageBus.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// The time left of a double-experience offer, as 1:5:07.
class CountDownDoubleExp : public engine::Component {
public:
    engine::Ref<engine::Label> lbCountDown;

    // `dateCache`: when the offer began, in ticks. The first hides itself at its end.
    void ShowFirstReward(std::int64_t dateCache);
    void ShowDaily(std::int64_t dateCache);
    engine::TimeSpan GetCountdownType() const;  // the time left
    void ShowUI() const;
    DESCRIBED(CountDownDoubleExp, lbCountDown)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void Begin(bool daily, engine::DateTime end);
    engine::Routine CountDown();

    engine::DateTime end_;
    double totalSeconds = 0;
    bool isDaily = false;
    MessageSubscriptions messages_;
};

}  // namespace game

#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"

namespace game {

enum class TimeLeftForm : int {
    Clock,    // 27:05:09
    Minutes,  // 05:09
    Words,    // the two largest units: 1d 3h, 3h 5m, 5m 9s
};
DESCRIBED_ENUM(TimeLeftForm, Clock, Minutes, Words)

// A countdown for the label beside it. See templates/kit/TimeLeft.
class TimeLeftLabel : public engine::Component {
public:
    TimeLeftForm form = TimeLeftForm::Clock;
    std::string key;        // of a text around it, with {0} for the time
    engine::Event<> ended;  // once for each countdown

    void CountTo(engine::DateTime end);  // by the game's clock (TimeManager); a UTC time by its UTC clock
    void Follow(engine::Delegate<engine::TimeSpan()> timeLeft);  // by any other clock
    void Stop() { timeLeft_ = {}; }

    static std::string Format(engine::TimeSpan left, TimeLeftForm form);  // never below zero
    DESCRIBED(TimeLeftLabel, form, key, ended)

private:
    void OnFrame() override;
    void Show(engine::TimeSpan left);
    engine::Delegate<engine::TimeSpan()> timeLeft_;
    std::int64_t shownSeconds_ = -1;
};

}  // namespace game

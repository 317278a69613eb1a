#include "game/ui/parts/TimeLeftLabel.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/player/TimeManager.h"
#include "game/ui/LocalizationData.h"

namespace game {

using engine::TimeSpan;

std::string TimeLeftLabel::Format(TimeSpan left, TimeLeftForm form) {
    left = std::max(left, TimeSpan());
    switch (form) {
        case TimeLeftForm::Clock:
            return engine::Format("{0:00}:{1:00}:{2:00}", left.ticks / TimeSpan::kHour, left.Minutes(), left.Seconds());
        case TimeLeftForm::Minutes:
            return engine::Format("{0:00}:{1:00}", left.ticks / TimeSpan::kMinute, left.Seconds());
        case TimeLeftForm::Words: break;
    }
    const auto words = [](const char* key, int a, int b) {
        return LocalizationData::Fill(key, {{"{0}", a}, {"{1}", b}});
    };
    if (left.Days() > 0) return words("timeLeft.days", left.Days(), left.Hours());
    if (left.Hours() > 0) return words("timeLeft.hours", left.Hours(), left.Minutes());
    return words("timeLeft.minutes", left.Minutes(), left.Seconds());
}

void TimeLeftLabel::CountTo(engine::DateTime end) {
    Follow([end] {
        const TimeManager& time = TimeManager::Instance();
        return end - (end.kind == engine::DateKind::Utc ? time.UtcGameTime() : time.GameTime());
    });
}

void TimeLeftLabel::Follow(engine::Delegate<TimeSpan()> timeLeft) {
    timeLeft_ = std::move(timeLeft);
    shownSeconds_ = -1;
    if (timeLeft_) Show(timeLeft_());
}

void TimeLeftLabel::OnFrame() {
    if (!timeLeft_) return;
    const TimeSpan left = timeLeft_();
    Show(left);
    if (left.ticks > 0) return;
    Stop();
    ended();
}

void TimeLeftLabel::Show(TimeSpan left) {
    const std::int64_t seconds = std::max<std::int64_t>(0, left.ticks / TimeSpan::kSecond);
    if (std::exchange(shownSeconds_, seconds) == seconds) return;
    const std::string time = Format(left, form);
    Owner().Get<engine::Label>()->text = key.empty() ? time : LocalizationData::Fill(key, {{"{0}", time}});
}

}  // namespace game

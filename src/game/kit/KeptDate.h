#pragma once
#include "engine/base/DateTime.h"

namespace game {

// Saves keep the date at which something ends or may be had again. One that lies further ahead than its span allows was
// written while the phone's calendar was wrong: the span then begins anew, now. So nobody waits a year for a daily
// gift, and setting the clock back never makes anything due earlier. True when the date was changed.
inline bool MendKeptDate(engine::DateTime& date, engine::DateTime now, engine::TimeSpan span) {
    if (date - now <= span) return false;
    date = now + span;
    return true;
}

// Others keep the date at which something was last had, and give it again a day later. Such a date counts as now when
// it lies more than a day ahead; less than that is a journey to the west, or a clock that was set back to gain a gift.
// What it was is remembered, and holds again once the clock has been set forward to it.
bool MendPastDate(engine::DateTime& date, engine::DateTime now);
inline bool MendPastDate(std::int64_t& ticks, engine::DateTime now) {
    engine::DateTime date{ticks};
    const bool isMended = MendPastDate(date, now);
    ticks = date.ticks;
    return isMended;
}

}  // namespace game

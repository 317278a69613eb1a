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

}  // namespace game

#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/text/Format.h"

namespace game {

// 26h 05m, or 59m 09s in the last hour.
inline std::string FormatCooldownTime(engine::TimeSpan remaining, const char* ended) {
    if (remaining.ticks <= 0) return ended;
    const int hours = static_cast<int>(remaining.TotalHours());
    if (hours >= 1) return engine::Format("{0:00}h {1:00}m", hours, remaining.Minutes());
    return engine::Format("{0:00}m {1:00}s", remaining.Minutes(), remaining.Seconds());
}

}  // namespace game

#pragma once
#include "engine/base/DateTime.h"

namespace game {

// 01:24:36. What is left beyond full days; 00:00:00 when nothing is left.
inline std::string RaceClock(engine::TimeSpan left) {
    return std::max(left, engine::TimeSpan()).ToText(R"(hh\:mm\:ss)");
}

}  // namespace game

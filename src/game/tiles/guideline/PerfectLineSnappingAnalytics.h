#pragma once
#include "engine/time/Routine.h"

namespace game {

// Tells analytics when the perfect line has moved.
struct PerfectLineSnappingAnalytics {
    static engine::Routine Setup();
    static void LogSnap();
};

}  // namespace game

#pragma once
#include "engine/base/Prelude.h"

namespace game {

// The data of the bus message AnalyticEvent, which follows every analytics event.
struct AnalyticEventData {
    std::string EventName;
};

}  // namespace game

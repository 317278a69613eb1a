#pragma once
#include "engine/base/types/Type.h"
#include "engine/time/Task.h"

namespace game {

// Posts a funnel event, a bare name with the device's identifiers, to the setting `analytics.funnel_url`.
// There is no retry and no queue. Unused in the game.
struct FunnelAnalytics {
    struct ResultData {
        int result_code = -102;  // -101: the answer cannot be read
        std::string detail, event_name;
        DESCRIBED(ResultData, result_code, detail, event_name)
    };
    static engine::Task<ResultData> LogEventFunnel(std::string name);
};

}  // namespace game

#pragma once
#include "engine/base/Type.h"

namespace game {

struct SyncTimeResult {
    int result_code = 0;           // 1 when it went well
    std::int64_t server_time = 0;  // milliseconds since 1970
    DESCRIBED(SyncTimeResult, result_code, server_time)
};

}  // namespace game

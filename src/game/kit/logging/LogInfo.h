#pragma once
#include "game/kit/logging/LogV2.h"

namespace game {

// A captured line of the log. Unused in the game.
struct LogInfo {
    LogType logType = LogType::Log;
    std::string condition;  // the message
    std::string stacktrace;

    // An estimate in bytes, for whoever limits how much is kept.
    float GetMemoryUsage() const { return static_cast<float>(condition.size() + stacktrace.size()) * 2 + 12; }
};

}  // namespace game

#pragma once
#include "engine/base/Log.h"

namespace game {

// Lines with a tag that are always printed.
struct GdkLogger {
    static void Log(std::string_view tag, std::string_view message) { engine::Log(Line(tag, message)); }
    static void LogWarning(std::string_view tag, std::string_view message) { engine::LogWarning(Line(tag, message)); }
    static void LogError(std::string_view tag, std::string_view message) { engine::LogError(Line(tag, message)); }

private:
    static std::string Line(std::string_view tag, std::string_view message) {
        return "[" + std::string(tag) + "] " + std::string(message);
    }
};

}  // namespace game

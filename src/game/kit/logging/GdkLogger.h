/*
 * Puts a tag in square brackets before a message and passes the line to the engine's log as
 * information, warning or error, with no filter on the tag.
 */
#pragma once
#include "engine/base/Log.h"

namespace game {

// Lines with a tag that are always printed.
//
//     GdkLogger::Log("TovAnalytics", "3 events sent");
//     GdkLogger::AdDebugging::Log("no fill");
struct GdkLogger {
    static void Log(std::string_view tag, std::string_view message) { engine::Log(Line(tag, message)); }
    static void LogWarning(std::string_view tag, std::string_view message) { engine::LogWarning(Line(tag, message)); }
    static void LogError(std::string_view tag, std::string_view message) { engine::LogError(Line(tag, message)); }

private:
    // Line("Shop", "opened") gives "[Shop] opened".
    static std::string Line(std::string_view tag, std::string_view message) {
        return "[" + std::string(tag) + "] " + std::string(message);
    }
    // The tag is a template argument, which a string literal cannot be. That is why the names
    // below are static arrays.
    template <const char* tag>
    struct Tagged {
        static void Log(std::string_view message) { GdkLogger::Log(tag, message); }
        static void LogWarning(std::string_view message) { GdkLogger::LogWarning(tag, message); }
        static void LogError(std::string_view message) { GdkLogger::LogError(tag, message); }
    };
    static constexpr char kAds[] = "AdDebugging", kAll[] = "Debugging";

public:
    using AdDebugging = Tagged<kAds>;
    using Debugging = Tagged<kAll>;
};

}  // namespace game

#pragma once
#include <concepts>

#include "engine/base/events/Event.h"

namespace game {

namespace Debug2Type {
inline constexpr std::string_view DEV = "dev";
}

// Numbered as consoles do.
enum class LogType : int { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };

// The game's own log: each line belongs to a tag, and only lines of enabled tags are printed.
//
//     LogV2::Log("songs", "42 songs read");
//     LogV2::LogError("no such song", true);   // tag "dev"; true: whatever is enabled
class LogV2 {
public:
    // From here on the tags stored in the preferences decide, or those given here. Until then every line is printed.
    static void Init(std::optional<std::vector<std::string>> tags = {}, bool showAllDefault = false);
    static bool IsInited();
    static void SetLogV2Prefs(std::string preference);  // another key to keep the tags under

    static const std::vector<std::string>& GetListTagHash();
    static void SetTagHash(std::optional<std::vector<std::string>> tags);  // kept for the next runs, too
    static void SaveTagHashToPlayerPrefs(std::vector<std::string> tags) { SetTagHash(std::move(tags)); }
    static std::vector<std::string> LoadTagHashFromPlayerPrefs();
    static bool CheckTag(std::string_view tag);

    static void Log(std::string_view tag, std::string_view message, bool verbose = false);
    static void LogWarning(std::string_view tag, std::string_view message, bool verbose = false);
    static void LogError(std::string_view tag, std::string_view message, bool verbose = false);
    static void LogException(std::string_view tag, const std::exception& error, bool verbose = false);

    static void Log(std::string_view message) { Log(Debug2Type::DEV, message); }
    static void LogWarning(std::string_view message) { LogWarning(Debug2Type::DEV, message); }
    static void LogError(std::string_view message) { LogError(Debug2Type::DEV, message); }
    static void LogException(const std::exception& error) { LogException(Debug2Type::DEV, error); }
    // Only a bool will do: a text must not pass for one.
    static void Log(std::string_view message, std::same_as<bool> auto verbose) {
        Log(Debug2Type::DEV, message, verbose);
    }
    static void LogWarning(std::string_view message, std::same_as<bool> auto verbose) {
        LogWarning(Debug2Type::DEV, message, verbose);
    }
    static void LogError(std::string_view message, std::same_as<bool> auto verbose) {
        LogError(Debug2Type::DEV, message, verbose);
    }

    // Collects lines, then prints them as one entry.
    static void LogAppend(std::string_view line, bool endLine = false);
    static void LogEnd(LogType type, std::string_view tag, bool verbose);

    // The tag in its colour, then the message.
    static std::string GetLog(std::string_view tag, std::string_view message);
    static std::string GetTag(std::string_view tag);
    static std::string GetColorTag(int index);
    static void AddLogColor(std::string color);

    // Told of every printed line.
    static engine::Event<LogType, std::string_view, std::string_view>& OnLogCallback();

    static constexpr bool IsDebug = true;
};

}  // namespace game

#pragma once
#include <source_location>

#include "engine/base/DateTime.h"
#include "engine/base/math/Math.h"
#include "game/kit/logging/LogV2.h"

namespace game {

struct LogMessage {
    engine::DateTime TimeStamp;
    std::string CategoryName, Text;
    game::LogType LogType = game::LogType::Log;
    std::string StackTrace;  // the function that logged it, with its file and line
};

// The usual categories: Logger::Warning("no answer", LogCat::Network)
namespace LogCat {
inline constexpr const char *ALL = "ALL", *Console = "Console", *Network = "Network", *Logic = "Logic",
                            *Tracking = "Tracking";
}  // namespace LogCat

// Hands log records to whoever listens, a viewer for instance. It prints nothing itself.
struct Logger {
    using Here = std::source_location;
    static constexpr const char* CategoryNameDefault = LogCat::Console;  // of lines taken from the engine's log

    static engine::Event<const LogMessage&>& onLog();
    static void Log(std::string msg, std::string categoryName, LogType logType, Here here = Here::current());
    static void LogWithStackTrace(std::string msg, std::string categoryName, LogType logType, std::string stackTrace);
    static void Info(std::string msg, std::string categoryName = {}, Here here = Here::current());
    static void Warning(std::string msg, std::string categoryName = {}, Here here = Here::current());
    static void Error(std::string msg, std::string categoryName = {}, Here here = Here::current());
    static void Assert(std::string msg, std::string categoryName = {}, Here here = Here::current());
    static void Exception(std::string msg, std::string categoryName = {}, Here here = Here::current());
    static void Network_Warning(std::string msg, Here here = Here::current());
    static void Network_Error(std::string msg, Here here = Here::current());
    static void HandlerLog(std::string msg, Here here = Here::current());

    static bool EnableDebugLog();  // whether the engine's log is taken, too
    static void SetEnableDebugLog(bool on);
};

// Collects log records for a viewer: a colour and a bit for each category, a filter of those bits, and counts.
class LoggerData {
public:
    void Log(LogMessage message);
    void Copy(const LoggerData& other);  // adds its records
    void Clear();

    int CurrentCategoryMask() const { return mask_; }  // -1: all
    void SetCurrentCategoryMask(int mask);
    bool IsMasked(const LogMessage& message) const;  // it passes the filter

    const std::vector<LogMessage>& GetLogMessages() const { return LogMessages; }
    const std::vector<LogMessage>& GetMaskedLogMessages() const { return LogMessagesMasked; }
    int LogCount(LogType type) const { return counts_.at(static_cast<std::size_t>(type)); }  // of the latter
    const std::vector<std::string>& GetCategoryNames() const { return names_; }              // the nth has bit n
    engine::Color GetCategoryColor(const std::string& name) const;                           // black for an unknown one
    void SetCategoryColor(const std::string& name, engine::Color color) { CategoryColors[name] = color; }

private:
    void File(const LogMessage& message);

    std::vector<LogMessage> LogMessages, LogMessagesMasked;
    std::vector<std::string> names_;
    std::map<std::string, engine::Color> CategoryColors;
    std::size_t ColorIndex = 0;
    int mask_ = -1;
    std::array<int, 5> counts_{};
};

}  // namespace game

#pragma once
#include "engine/base/events/Event.h"

namespace engine {

enum class LogLevel : std::uint8_t { Info, Warning, Error };

struct LogLine {
    LogLevel level;
    std::string text;
    double seconds;  // since the start of the run, on the clock of the frames
};

// From any thread.
void Log(std::string text, LogLevel level = LogLevel::Info);
inline void LogWarning(std::string text) { Log(std::move(text), LogLevel::Warning); }
inline void LogError(std::string text) { Log(std::move(text), LogLevel::Error); }

// Raised for every line, on the main thread; lines of other threads arrive with the next frame.
Event<const LogLine&>& LogEvent();

// Keeps the lines written while it lives and silences the console: for tests.
class LogCapture {
public:
    LogCapture();
    ~LogCapture();
    bool Has(std::string_view part) const;
    std::vector<LogLine> lines;

private:
    void Take(const LogLine& line) { lines.push_back(line); }
};

}  // namespace engine

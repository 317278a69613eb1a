#pragma once
#include <deque>

#include "game/kit/logging/LogInfo.h"

namespace engine {
struct LogLine;
}

namespace game {

// The latest lines of the log, from the moment it is made.
class LogHistory {
public:
    static constexpr std::size_t kMost = 1000;
    enum class Filter : std::uint8_t { VERBOSE, INFO, WARNING, ERROR, EXCEPTION };

    LogHistory();
    ~LogHistory();
    LogHistory(const LogHistory&) = delete;
    LogHistory& operator=(const LogHistory&) = delete;

    // As entries to show: the newest first, and no more than one beyond the limit.
    std::vector<std::string> Entries(Filter filter, bool withTraces, int limit) const;
    void Clear();
    void Add(LogInfo line);
    const std::deque<LogInfo>& Lines() const { return listLog; }

    bool isPaused = false;  // nothing is added while the list itself is drawn
    int changes = 0;

private:
    void OnLogCallback(const engine::LogLine& line);
    void OnTagged(LogType type, std::string_view tag, std::string_view message);
    std::deque<LogInfo> listLog;  // the oldest first
};

}  // namespace game

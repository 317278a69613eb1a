#include "game/devtools/panel/log/LogHistory.h"

#include "engine/base/Log.h"
#include "engine/draw/text/Markup.h"

namespace game {
namespace {

bool Passes(LogType type, LogHistory::Filter filter) {
    switch (filter) {
        case LogHistory::Filter::INFO: return type == LogType::Log;
        case LogHistory::Filter::WARNING: return type == LogType::Warning;
        case LogHistory::Filter::ERROR: return type == LogType::Error;
        case LogHistory::Filter::EXCEPTION: return type == LogType::Exception;
        default: return true;
    }
}

const char* ColorOf(LogType type) {
    switch (type) {
        case LogType::Error: return "<color=#FF8A8A>";
        case LogType::Warning: return "<color=gold>";
        case LogType::Exception: return "<color=magenta>";
        default: return "<color=text>";
    }
}

// Of a long line only the end is shown, without its colour.
std::string EntryOf(const LogInfo& line, bool withTrace) {
    constexpr std::size_t kLongest = 1000;
    std::string text = ColorOf(line.logType) + line.condition + "\n", end = "</color>";
    if (text.size() > kLongest) {
        std::size_t from = text.size() - kLongest;
        while ((text[from] & 0xC0) == 0x80) ++from;  // a letter stays whole
        text = text.substr(from, text.size() - 1 - from) + "\n... (limit show)";
        end.clear();
    }
    if (withTrace && !line.stacktrace.empty()) text += "<= " + line.stacktrace;
    return text + end + (text.ends_with('\n') ? "" : "\n") + "<color=line>-------------------------</color>";
}

}  // namespace

LogHistory::LogHistory() {
    engine::LogEvent() += {this, &LogHistory::OnLogCallback};
    LogV2::OnLogCallback() += {this, &LogHistory::OnTagged};
}
LogHistory::~LogHistory() {
    engine::LogEvent() -= {this, &LogHistory::OnLogCallback};
    LogV2::OnLogCallback() -= {this, &LogHistory::OnTagged};
}

void LogHistory::Add(LogInfo line) {
    if (isPaused) return;
    listLog.push_back(std::move(line));
    if (listLog.size() > kMost) listLog.pop_front();
    ++changes;
}
void LogHistory::OnLogCallback(const engine::LogLine& line) {
    const LogType type = line.level == engine::LogLevel::Error     ? LogType::Error
                         : line.level == engine::LogLevel::Warning ? LogType::Warning
                                                                   : LogType::Log;
    Add({type, engine::ReadMarkup(line.text).plain, {}});  // colours of its own would be hard to read
}
// The engine's log calls an exception an error. Only the tagged line, which follows at once, tells the difference.
void LogHistory::OnTagged(LogType type, std::string_view /*tag*/, std::string_view message) {
    if (type == LogType::Exception && !listLog.empty() && listLog.back().condition.ends_with(message)) {
        listLog.back().logType = type;
    }
}
void LogHistory::Clear() {
    listLog.clear();
    ++changes;
}

std::vector<std::string> LogHistory::Entries(Filter filter, bool withTraces, int limit) const {
    std::vector<std::string> entries;
    for (auto line = listLog.rbegin(); line != listLog.rend() && std::ssize(entries) <= limit; ++line) {
        if (Passes(line->logType, filter)) entries.push_back(EntryOf(*line, withTraces));
    }
    return entries;
}

}  // namespace game

#include "engine/host/Journal.h"

#include <fmt/format.h>

#include <cstdio>

#include "engine/time/Clock.h"

namespace engine {

Journal& TheJournal() {
    static PerRun<Journal> journal;
    return *journal;
}

Journal::Journal() : file_(nullptr, &std::fclose) { LogEvent() += {this, &Journal::TakeLog}; }
Journal::~Journal() { LogEvent() -= {this, &Journal::TakeLog}; }

void Journal::Note(std::string_view kind, std::string_view text) {
    if (!on_) return;
    std::string line = fmt::format("{:8.3f} {:<8} {}", TheClock().unscaledTime, kind, text);
    std::replace(line.begin(), line.end(), '\n', ' ');
    Write(line);
    lines_.push_back(std::move(line));
}
void Journal::TakeLog(const LogLine& line) {
    static constexpr const char* kinds[] = {"log", "warning", "error"};
    Note(kinds[static_cast<int>(line.level)], line.text);
}

void Journal::WriteTo(const std::string& file) {
    on_ = true;
    file_.reset(std::fopen(file.c_str(), "a"));
    if (!file_) return LogError("the log cannot be written to " + file);
    for (const std::string& line : lines_) Write(line);
}
void Journal::Write(const std::string& line) {
    if (!file_) return;
    std::fputs((line + '\n').c_str(), file_.get());
    std::fflush(file_.get());  // a crash must not take the last lines with it
}
bool Journal::Has(std::string_view text) const {
    return std::any_of(lines_.begin(), lines_.end(), [&](auto& line) { return line.find(text) != line.npos; });
}

}  // namespace engine

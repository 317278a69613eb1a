#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>

#include "engine/base/PerRun.h"
#include "engine/time/Clock.h"

namespace engine {
namespace {
std::atomic<int> captures = 0;
}

Event<const LogLine&>& LogEvent() {
    static PerRun<Event<const LogLine&>> event;
    return *event;
}

void Log(std::string text, LogLevel level) {
    const LogLine line{level, std::move(text), TheClock().unscaledTime};
    if (captures == 0) {
        static constexpr const char* names[] = {"", "warning: ", "error: "};
        std::fprintf(stderr, "%8.3f %s%s\n", line.seconds, names[static_cast<int>(level)], line.text.c_str());
    }
    LogEvent()(line);
}

LogCapture::LogCapture() {
    ++captures;
    LogEvent() += {this, &LogCapture::Take};
}
LogCapture::~LogCapture() {
    LogEvent() -= {this, &LogCapture::Take};
    --captures;
}
bool LogCapture::Has(std::string_view part) const {
    return std::any_of(lines.begin(), lines.end(), [&](const LogLine& l) { return l.text.find(part) != l.text.npos; });
}

}  // namespace engine

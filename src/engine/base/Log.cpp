#include "engine/base/Log.h"

#include <cstdio>

#include "engine/base/PerRun.h"
#include "engine/time/Clock.h"
#include "engine/time/MainQueue.h"

namespace engine {
namespace {
std::atomic<int> captures = 0;
}

Event<const LogLine&>& LogEvent() {
    static PerRun<Event<const LogLine&>> event;
    return *event;
}

void Log(std::string text, LogLevel level) {
    static constexpr const char* names[] = {"", "warning: ", "error: "};
    const char* name = names[static_cast<int>(level)];
    if (!MainQueue::OnMainThread()) {  // shown at once, in case there is no next frame
        if (captures == 0) std::fprintf(stderr, "  worker %s%s\n", name, text.c_str());
        if (!MainQueue::Made()) return;
        TheMainQueue().Post([text = std::move(text), level] { LogEvent()({level, text, TheClock().unscaledTime}); });
        return;
    }
    const LogLine line{level, std::move(text), TheClock().unscaledTime};
    if (captures == 0) std::fprintf(stderr, "%8.3f %s%s\n", line.seconds, name, line.text.c_str());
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

/*
 * Prints lines to stderr and hands them to the listeners of LogEvent. On the main thread both
 * happen within the call. Other threads also print at once but leave the event to the main queue,
 * so that listeners run on the main thread. A LogCapture is such a listener, and while one lives
 * the console stays silent.
 */
#include "engine/base/Log.h"

#include <unistd.h>

#include <cstdio>

#include "engine/base/PerRun.h"
#include "engine/base/text/ConsoleText.h"
#include "engine/time/Clock.h"
#include "engine/time/MainQueue.h"

namespace engine {
namespace {
std::atomic<int> captures = 0;

void Print(const std::string& time, const char* level, const std::string& text) {
    if (captures != 0) return;
    static const bool colours = isatty(STDERR_FILENO);
    std::fprintf(stderr, "%s %s%s\n", time.c_str(), level, ConsoleText(text, colours).c_str());
}
}  // namespace

Event<const LogLine&>& LogEvent() {
    static PerRun<Event<const LogLine&>> event;
    return *event;
}

void Log(std::string text, LogLevel level) {
    static constexpr const char* names[] = {"", "warning: ", "error: "};
    const char* name = names[static_cast<int>(level)];
    if (!MainQueue::OnMainThread()) {  // shown at once, in case there is no next frame
        Print("  worker", name, text);
        if (!MainQueue::Made()) return;
        // The time is read when the queue runs this, not when the line was written.
        TheMainQueue().Post([text = std::move(text), level] { LogEvent()({level, text, TheClock().unscaledTime}); });
        return;
    }
    const LogLine line{level, std::move(text), TheClock().unscaledTime};
    char time[32];
    std::snprintf(time, sizeof time, "%8.3f", line.seconds);
    Print(time, name, line.text);
    LogEvent()(line);
}

LogCapture::LogCapture() {
    ++captures;
    LogEvent() += {this, &LogCapture::Take};
}
LogCapture::~LogCapture() {
    // The delegate cannot notice that a LogCapture is gone, since it is no Object, so it has to be
    // removed here.
    LogEvent() -= {this, &LogCapture::Take};
    --captures;
}
bool LogCapture::Has(std::string_view part) const {
    return std::any_of(lines.begin(), lines.end(), [&](const LogLine& l) { return l.text.find(part) != l.text.npos; });
}

}  // namespace engine

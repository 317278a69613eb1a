#include "engine/time/Clock.h"

#include <ctime>

namespace engine {
namespace {
constexpr std::int64_t kTicksTo1970 = 621355968000000000, kTicksPerSecond = 10'000'000;
constexpr float kSmoothing = 0.2f;  // how much of what is owed a frame takes over

double SteadySeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}
}  // namespace

Clock::Clock()
    : real([start = SteadySeconds()] { return SteadySeconds() - start; }),
      utcTicks([] {
          using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, kTicksPerSecond>>;
          return kTicksTo1970 +
                 std::chrono::duration_cast<Ticks>(std::chrono::system_clock::now().time_since_epoch()).count();
      }),
      zoneTicks([](std::int64_t utcTicks) {
          const std::time_t seconds = (utcTicks - kTicksTo1970) / kTicksPerSecond;
          std::tm local{};
          localtime_r(&seconds, &local);
          return local.tm_gmtoff * kTicksPerSecond;
      }) {}

void Clock::Advance(double seconds) {
    ++frame;
    unscaledDelta = static_cast<float>(seconds);
    delta = unscaledDelta * scale;
    time += delta;
    unscaledTime += unscaledDelta;
    owed_ += delta;
    // The last frame's length corrected by a part of the difference: never lost, never sudden.
    const float steady = smoothDelta > 0 ? smoothDelta : delta;
    smoothDelta = std::max(0.0f, steady + (static_cast<float>(owed_) - steady) * kSmoothing);
    if (scale == 0) smoothDelta = 0;
    owed_ -= smoothDelta;
}
void Clock::ResetSmoothing() {
    owed_ = 0;
    smoothDelta = 0;
}

Clock& TheClock() {
    static PerRun<Clock> clock;
    return *clock;
}

}  // namespace engine

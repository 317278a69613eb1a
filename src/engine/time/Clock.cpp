#include "engine/time/Clock.h"

#include <ctime>

namespace engine {
namespace {
constexpr std::int64_t kTicksTo1970 = 621355968000000000, kTicksPerSecond = 10'000'000;
constexpr float kLearned = 0.1f;   // how much of a frame's length goes into what is usual
constexpr float kPaidBack = 0.2f;  // how much of the smoothed time's debt a frame pays
constexpr float kSlowest = 0.1f;   // seconds; a first frame that takes longer is no measure for what is usual
constexpr float kAhead = 0.003f;   // seconds; by so much a display's even frames are measured early or late

double SteadySeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}
double SecondsWithSleep() {
    std::timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}
}  // namespace

Clock::Clock()
    : real([start = SteadySeconds()] { return SteadySeconds() - start; }),
      realWithSleep([start = SecondsWithSleep()] { return SecondsWithSleep() - start; }),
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
    if (!isSeen) {
        // The next picture evens it out. Of a long one only a usual frame counts at once: the rest is owed.
        const float moved = std::min(unscaledDelta, usual_ == 0 ? kSlowest : usual_);
        unseen_ += moved;
        smoothDelta = moved * scale;
        owed_ += static_cast<double>(delta) - smoothDelta;
        return;
    }
    // A picture counts as a frame of the usual length, and pays a part of what is owed: a slow frame is caught up with
    // over several. Smoothed time runs ahead by kAhead at most, as so much may only have been measured.
    const float unseen = std::exchange(unseen_, 0.0f), length = unseen + unscaledDelta;
    usual_ = usual_ == 0 ? std::min(length, kSlowest)
                         : usual_ + (std::clamp(length, usual_ / 2, usual_ * 2) - usual_) * kLearned;
    const float owed = static_cast<float>(owed_), even = (usual_ - unseen) * scale + owed * kPaidBack;
    smoothDelta = scale == 0 ? 0 : std::max(0.0f, std::min(even, delta + owed + kAhead));
    owed_ += static_cast<double>(delta) - smoothDelta;
}
void Clock::ResetSmoothing() {
    owed_ = 0;
    usual_ = 0;
    smoothDelta = 0;
}

Clock& TheClock() {
    static PerRun<Clock> clock;
    return *clock;
}

}  // namespace engine

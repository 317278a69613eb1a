#pragma once
#include <chrono>
#include <ctime>

namespace engine {

// Processor time of the calling thread: what a frame costs, also on a machine that has other things to do.
inline double BusyMilliseconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}

// BusyMilliseconds() to about 0.05 ms, for whoever asks hundreds of times in a frame: asking the system takes a
// microsecond, so between two answers it counts on with the clock on the wall. For one thread.
class BusyClock {
public:
    double Now() {
        using namespace std::chrono;
        const auto now = steady_clock::now();
        const double since = duration<double, std::milli>(now - askedAt_).count();
        if (since < kTrusted) return busy_ + since;
        askedAt_ = now;
        return busy_ = BusyMilliseconds();
    }

private:
    static constexpr double kTrusted = 0.05;  // milliseconds
    std::chrono::steady_clock::time_point askedAt_;
    double busy_ = 0;
};

}  // namespace engine

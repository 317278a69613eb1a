#pragma once
#include <ctime>

namespace engine {

// Processor time of the calling thread: what a frame costs, also on a machine that has other things to do.
inline double BusyMilliseconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}

}  // namespace engine

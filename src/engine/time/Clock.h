#pragma once
#include "engine/base/PerRun.h"

namespace engine {

// The time of the frames, advanced once a frame by the host. Real seconds and the calendar are asked of it, too, so
// that a test or a headless run can hand in its own.
class Clock {
public:
    float delta = 0;          // scaled seconds since the last frame
    float unscaledDelta = 0;  // the same without the scale
    float smoothDelta = 0;    // evened out; sums to the scaled time
    float fixedStep = 0.02f;
    float scale = 1;     // of the game's time; 0 halts it
    bool isSeen = true;  // this frame gets a picture; one for a press may have none
    double time = 0;     // sum of delta
    double unscaledTime = 0;
    double fixedTime = 0;  // of the fixed step that runs or ran last
    std::uint64_t frame = 0;

    void Advance(double seconds);  // begins a frame
    // What smoothing still owes is forgotten: when a song starts, seeks or resumes.
    void ResetSmoothing();
    double Behind() const { return owed_; }  // by which the smoothed time is behind the scaled one

    double Real() const { return real(); }  // seconds since the run began; goes on while paused
    // The same, but it also goes on while the device sleeps: for what ends at a time of the day.
    double RealWithSleep() const { return realWithSleep(); }
    std::int64_t UtcTicks() const { return utcTicks(); }  // 100 ns since year 1

    std::function<double()> real, realWithSleep;  // replaceable
    std::function<std::int64_t()> utcTicks;
    std::function<std::int64_t(std::int64_t utcTicks)> zoneTicks;  // by which local time is ahead at an instant
    Clock();

private:
    double owed_ = 0;   // by the smoothed time to the scaled one
    float usual_ = 0;   // from picture to picture
    float unseen_ = 0;  // since the last one
};

Clock& TheClock();

}  // namespace engine

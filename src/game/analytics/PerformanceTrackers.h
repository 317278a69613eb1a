#pragma once
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// Reports how long the app took to show the home screen.
class LaunchTimeTracker : public SingletonOf<LaunchTimeTracker> {
public:
    void LogLaunchTime();  // once a run

private:
    bool isLog_ = false;
};

// The frame rate over some time.
struct FPSTrackerData {
    float avgFPS = 0, highestFPS = 0, lowestFPS = 0, duration = 0;
    std::string gameContext;
    int fpsDropCount = 0;
    std::vector<float> fpsTimesDropped;

    // Reads the members in their order, separated by ";". Stops at the first one that is no number.
    static FPSTrackerData FromString(std::string_view text);
    std::string ToString() const;
};

// Reports the frame-rate record that an earlier run left in the preferences. It measures nothing itself.
class FPSTracker : public SingletonOf<FPSTracker> {
public:
    void Init();  // once a run

private:
    bool isInit_ = false;
};

}  // namespace game

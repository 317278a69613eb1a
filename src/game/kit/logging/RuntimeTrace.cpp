// How long each phase of a start took, as one line of the log.
#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/StartUp.h"
#include "engine/time/Clock.h"

namespace game {
namespace {

using engine::StartPhase;

// Each phase's number is its index, and MarkLast relies on the same order for its labels.
struct Marks {
    std::array<double, 5> seconds{};
};
engine::PerRun<Marks> marks;

// One function for each phase, because the callbacks take no argument to tell them which it is.
template <StartPhase phase>
void Mark() {
    marks->seconds[static_cast<std::size_t>(phase)] = engine::TheClock().Real();
}
// Prints clock readings, not durations: 0.500 followed by 0.800 means 0.3 seconds in between.
void MarkLast() {
    Mark<StartPhase::AfterFirstScene>();
    const auto& t = marks->seconds;
    engine::Log(
        fmt::format("RuntimeTrace:\nSubsystemRegistration: {:.3f}\nAfterAssembliesLoaded: {:.3f}\n"
                    "BeforeSplashScreen: {:.3f}\nBeforeSceneLoad: {:.3f}\nAfterSceneLoad: {:.3f}",
                    t[0], t[1], t[2], t[3], t[4]));
}

// Initialising this array is what registers the callbacks.
const bool added[] = {
    engine::AtStart(StartPhase::Subsystems, &Mark<StartPhase::Subsystems>),
    engine::AtStart(StartPhase::CodeLoaded, &Mark<StartPhase::CodeLoaded>),
    engine::AtStart(StartPhase::BeforeSplash, &Mark<StartPhase::BeforeSplash>),
    engine::AtStart(StartPhase::BeforeFirstScene, &Mark<StartPhase::BeforeFirstScene>),
    engine::AtStart(StartPhase::AfterFirstScene, &MarkLast),
};

}  // namespace
}  // namespace game

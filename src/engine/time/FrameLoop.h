#pragma once
#include "engine/base/PerRun.h"
#include "engine/base/events/Delegate.h"

namespace engine {

// What happens in one frame, in this order. Systems hang their step into a phase when they are first used; the world's
// own steps are called by the loop itself.
enum class Phase : std::uint8_t {
    FirstFrames,  // of new objects
    Results,      // of workers and the web, posted actions
    Input,        // touches, keys, pointer events
    FixedSteps,   // each followed by its contacts
    Contacts,     // after every fixed step
    Frame,        // OnFrame
    Routines,
    Tweens,
    Animators,  // and timelines
    LateFrame,  // OnLateFrame
    Layout,
    Particles,
    Draw,        // developer windows last
    EndOfFrame,  // end-of-frame waits, then freeing
    SceneSwap,
};

class FrameLoop {
public:
    // Steps of one phase run in the order they were added; an error is logged and ends only that step's call.
    void Add(Phase phase, Delegate<void()> step);
    void Run(double seconds);
    bool Running() const { return running_; }  // a frame is under way
    int mostFixedSteps = 16;                   // in one frame; the rest of the time is dropped

private:
    void Do(Phase phase);
    std::array<std::vector<Delegate<void()>>, static_cast<std::size_t>(Phase::SceneSwap) + 1> steps_;
    double owedFixed_ = 0;
    bool running_ = false;
};

FrameLoop& TheFrameLoop();

}  // namespace engine

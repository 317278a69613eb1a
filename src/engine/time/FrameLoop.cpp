#include "engine/time/FrameLoop.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/time/LongFrames.h"

namespace engine {

static constexpr std::string_view kPhases[] = {"FirstFrames", "Results",   "Input",  "FixedSteps", "Contacts",
                                               "Frame",       "Routines",  "Tweens", "Animators",  "LateFrame",
                                               "Layout",      "Particles", "Draw",   "EndOfFrame", "SceneSwap"};

FrameLoop& TheFrameLoop() {
    static PerRun<FrameLoop> loop;
    return *loop;
}

void FrameLoop::Add(Phase phase, Delegate<void()> step) {
    steps_[static_cast<std::size_t>(phase)].push_back(std::move(step));
}

void FrameLoop::Do(Phase phase) {
    const Timed timed(kPhases[static_cast<std::size_t>(phase)]);
    auto& steps = steps_[static_cast<std::size_t>(phase)];
    for (std::size_t i = 0; i < steps.size(); ++i) {
        const Delegate<void()> step = steps[i];
        if (!step) continue;
        try {
            step();
        } catch (const std::exception& e) { LogError(std::string("a step of the frame failed: ") + e.what()); }
    }
}

void FrameLoop::Run(double seconds) {
    Clock& clock = TheClock();
    World& world = TheWorld();
    TheLongFrames().Begin();
    running_ = true;
    clock.Advance(seconds);

    world.StartNew();
    Do(Phase::FirstFrames);
    Do(Phase::Results);
    Do(Phase::Input);

    owedFixed_ += clock.delta;
    for (int i = 0; owedFixed_ >= clock.fixedStep; ++i) {
        if (i == mostFixedSteps) {
            owedFixed_ = 0;
            break;
        }
        owedFixed_ -= clock.fixedStep;
        clock.fixedTime += clock.fixedStep;
        Do(Phase::FixedSteps);
        world.FixedStep();
        Do(Phase::Contacts);
    }

    world.Frame();
    Do(Phase::Frame);
    TheRoutines().Pass(For::Frame);
    Do(Phase::Routines);
    Do(Phase::Tweens);
    Do(Phase::Animators);
    world.LateFrame();
    Do(Phase::LateFrame);
    Do(Phase::Layout);
    Do(Phase::Particles);
    world.StartNew();  // nothing is drawn before its first frame
    Do(Phase::Draw);
    world.EndFrame();
    Do(Phase::EndOfFrame);
    Do(Phase::SceneSwap);
    running_ = false;
    TheLongFrames().End();
}

}  // namespace engine

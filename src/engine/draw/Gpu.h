#pragma once
#include "engine/base/PerRun.h"

namespace engine {

// What pictures need of OpenGL ES 3. The host makes a window and its context and says here when it is there:
//
//     Gpu::AskForContext();                 // before SDL_CreateWindow
//     ... SDL_GL_CreateContext, made current ...
//     TheGpu().Start();                     // from now on Phase::Draw draws into the window; the host swaps
//     ... frames ...
//     TheGpu().Stop();                      // before the context goes
//
// Without it nothing is drawn and all else works: pictures have sizes, texts are measured, bounds are right. Nothing
// is lost when a context goes: what is shown with the next one is handed to it again.
class Gpu {
public:
    static void AskForContext();
    void Start();
    void Stop();
    bool Ready() const { return ready_; }
    std::uint32_t Life() const { return life_; }  // which context it is: what was made in another one is gone

private:
    bool ready_ = false;
    std::uint32_t life_ = 0;
};

Gpu& TheGpu();

}  // namespace engine

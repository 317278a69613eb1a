/*
 * Sets up what a drawing benchmark needs, without a visible window, and takes it down again when
 * the object goes.
 */
#pragma once
#include <SDL.h>
#include <benchmark/benchmark.h>

#include "engine/base/PerRun.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Gpu.h"
#include "engine/scene/World.h"

namespace engine {

// A run that can draw, with a camera on a phone's screen.
struct Stage {
    Stage() {
        // Being static, the window and its context are made once and serve every later Stage.
        static SDL_Window* const window = [] {
            SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
            SDL_Init(SDL_INIT_VIDEO);
            Gpu::AskForContext();
            SDL_Window* made = SDL_CreateWindow("bench", 0, 0, 1080, 2340, SDL_WINDOW_OPENGL);
            SDL_GL_CreateContext(made);
            return made;
        }();
        benchmark::DoNotOptimize(window);
        TheGpu().Start();
        camera.orthographicSize = 10.66f;
    }
    ~Stage() {
        TheGpu().Stop();
        PerRunBase::EndRun();
    }
    // Initialized before the constructor's body runs, which is why the body can set its size.
    Camera& camera = Create("camera").Add<Camera>();
};

}  // namespace engine

#include "engine/draw/Gpu.h"

#include <SDL.h>
#include <epoxy/gl.h>

#include "engine/base/Log.h"

namespace engine {

Gpu& TheGpu() {
    static PerRun<Gpu> gpu;
    return *gpu;
}

void Gpu::AskForContext() {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
    SDL_GL_SetAttribute(SDL_GL_ALPHA_SIZE, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);  // masks
}

void Gpu::Start() {
    ready_ = true;
    ++life_;
    Log("drawing with " + std::string(reinterpret_cast<const char*>(glGetString(GL_RENDERER))));
}

void Gpu::Stop() { ready_ = false; }

}  // namespace engine

#pragma once
#include <SDL_thread.h>

namespace engine {

// Frees SDL's last error with the thread that holds this: SDL does so only for threads that it has started itself.
struct ThreadErrors {
    ~ThreadErrors() { SDL_TLSCleanup(); }
};

}  // namespace engine

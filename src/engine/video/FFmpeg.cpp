/*
 * Opens FFmpeg's libraries at the first lookup and finds functions in them by name.
 */
#include "engine/video/FFmpeg.h"

#include <dlfcn.h>

namespace engine {
namespace {

void* Open(const std::string& library, int version) {
    // The version comes from the headers built against, so that structs match the library.
    void* opened = ::dlopen(("lib" + library + ".so." + std::to_string(version)).c_str(), RTLD_NOW);
    if (!opened) throw std::runtime_error(::dlerror());
    return opened;
}

}  // namespace

void* FindInFFmpeg(const char* function) {
    // Opened once, even with several threads; after a throw the next call tries again.
    static void* const format = Open("avformat", LIBAVFORMAT_VERSION_MAJOR);  // and those that it needs itself
    static void* const scale = Open("swscale", LIBSWSCALE_VERSION_MAJOR);
    for (void* library : {format, scale}) {
        if (void* found = ::dlsym(library, function)) return found;
    }
    throw std::runtime_error("FFmpeg has no " + std::string(function));
}

}  // namespace engine

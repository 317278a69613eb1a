#include <SDL.h>

// What libraries keep to the end of the process is no leak of ours: fontconfig its settings, vorbis some kilobytes of a
// file whose headers are broken, and the graphics driver some tables.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libfontconfig\nleak:libgallium\nleak:libEGL_mesa\nleak:vorbis_info_init\nleak:<unknown module>\n";
}
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

// Libraries stay loaded: otherwise a leak of one that is gone is told of whichever took its place in memory.
extern "C" int dlclose(void*) { return 0; }

// SDL 3 has a list of all its surfaces until it ends, on which a forgotten one would not count as a leak.
static const struct EndOfSdl {
    ~EndOfSdl() { SDL_Quit(); }
} endOfSdl;

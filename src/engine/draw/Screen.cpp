/*
 * Keeps the one Screen that callers of TheScreen() share.
 */
#include "engine/draw/Screen.h"

#include "engine/base/PerRun.h"

namespace engine {

Screen& TheScreen() {
    static PerRun<Screen> screen;
    return *screen;
}

}  // namespace engine

#include "platform/browser/Browser.h"

#include <SDL.h>

#include "engine/base/Log.h"
#include "engine/host/Journal.h"

namespace platform {

namespace {

bool HasWindow() {
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver && std::string_view(driver) != "offscreen" && std::string_view(driver) != "dummy";
}

}  // namespace

bool OpenUrl(const std::string& url) {
    if (!url.starts_with("https://") && !url.starts_with("http://")) {
        engine::LogWarning("not an address of the web: " + url);
        return false;
    }
    engine::TheJournal().Note("browser", url);
    return !HasWindow() || SDL_OpenURL(url.c_str()) == 0;
}

}  // namespace platform

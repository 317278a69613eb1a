/*
 * Checks an address, notes it in the journal and, if there is a window, hands it to SDL to open.
 */
#include "platform/browser/Browser.h"

#include <SDL.h>

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/host/Journal.h"
#include "engine/web/Web.h"

namespace platform {

namespace {

bool HasWindow() {
    // SDL gives null while no video driver is initialised, which counts as having no window.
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
    // Without a window the noted address counts as opened.
    if (!HasWindow()) return true;
    // A host that a folder stands in for has its pages there.
    const engine::HostMap::Place place = engine::TheWeb().hosts.Find(url);
    const bool isPage = place.file && std::filesystem::is_regular_file(*place.file);
    // SDL_OpenURL returns 0 on success. A local page needs an absolute path in its file address.
    return SDL_OpenURL((isPage ? "file://" + std::filesystem::absolute(*place.file).string() : url).c_str()) == 0;
}

}  // namespace platform

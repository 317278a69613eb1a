#include "engine/input/Clipboard.h"

#include <SDL.h>

#include "engine/base/PerRun.h"

namespace engine {

static std::string& OwnClipboard() {
    static PerRun<std::string> own;
    return *own;
}
static bool HasWindow() { return SDL_WasInit(SDL_INIT_VIDEO) != 0; }

std::string ClipboardText() {
    if (!HasWindow()) return OwnClipboard();
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
    return text ? text.get() : "";
}
void SetClipboardText(const std::string& text) {
    if (HasWindow()) SDL_SetClipboardText(text.c_str());
    else OwnClipboard() = text;
}

}  // namespace engine

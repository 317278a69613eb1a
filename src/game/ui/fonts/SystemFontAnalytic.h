#pragma once
#include "engine/base/Prelude.h"

namespace game {

// Tells analytics how the search for a font of the device went.
struct SystemFontAnalytic {
    static void LogStart(const std::string& language, int fontCount);
    static void LogResult(const std::string& language, const std::string& fontName, bool isSuccess, double seconds,
                          const std::string& reason);
};

}  // namespace game

#pragma once
#include "engine/base/Prelude.h"

namespace game {

// Keys of protected files. They are settings: none stands in the code.
struct GlobalKey {
    static std::string GetGlobalKey();
    static std::string GetMidiKey();  // of protected charts
    static std::string GetGKey();
};

struct GameUtils {
    // "***" for the first third of a text, and the rest: enough to know it by.
    static std::string ToStringHide(std::string_view text);
};

struct OpenNotificationsSetting {
    static void GoToNotificationsSetting();  // of the phone
};

}  // namespace game

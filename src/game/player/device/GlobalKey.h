#pragma once
#include "engine/base/Prelude.h"

namespace game {

// Keys of protected files. They are settings: none stands in the code.
struct GlobalKey {
    static std::string GetGlobalKey();
    static std::string GetMidiKey();  // of protected charts
    static std::string GetGKey();
};

}  // namespace game

#pragma once
#include "engine/base/Prelude.h"

namespace game {

// The phone's language, in the forms that the servers know.
struct SystemLanguage {
    const char* tag;   // "he"
    const char* code;  // the identity server's: "IW"
    const char* name;  // "Hebrew"

    static SystemLanguage Current();
    static std::string Locale();  // "en-US"
};

}  // namespace game

#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// Finds the borders between characters in UTF-8 text, as byte offsets. A character is what readers take for one: a
// letter with its accents, or an emoji that consists of several code points.
std::size_t CharacterBefore(const std::string& text, std::size_t at);  // its beginning; 0 at the text's own
std::size_t CharacterAfter(const std::string& text, std::size_t at);   // its end; the text's size at its own

}  // namespace engine

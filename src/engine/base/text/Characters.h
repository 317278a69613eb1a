#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// Where characters as readers count them begin and end, in bytes: an emoji joined of several is one of them, and so is
// a letter with its accents.
std::size_t CharacterBefore(const std::string& text, std::size_t at);  // its beginning; 0 at the text's own
std::size_t CharacterAfter(const std::string& text, std::size_t at);   // its end; the text's size at its own

}  // namespace engine

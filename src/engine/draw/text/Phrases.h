#pragma once
#include "engine/base/Prelude.h"

namespace engine {

struct TextPhrase {
    std::size_t begin = 0, end = 0;  // bytes
};

// Japanese has no spaces, so its lines could end anywhere, also in the middle of a word. A phrase is a word with what
// belongs to it, as far as its letters tell. Empty for a text in another language.
std::vector<TextPhrase> JapanesePhrases(const std::string& text);

// "No. 1" and "Nr. 1", whose number would look lost at the start of a line.
std::vector<TextPhrase> NumberPhrases(std::string_view text);

}  // namespace engine

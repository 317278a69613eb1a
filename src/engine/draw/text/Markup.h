#pragma once
#include "engine/base/math/Math.h"

namespace engine {

// A piece of a text that is shown alike.
struct TextPiece {
    std::size_t begin = 0, end = 0;  // bytes of the plain text
    bool bold = false, italic = false;
    std::optional<Color> color;
    std::optional<float> size;
    float rotation = 0;  // of each letter, in degrees
    std::string sprite;  // shown in place of the piece
};
struct MarkedText {
    std::string plain;
    std::vector<TextPiece> pieces;
};

// <b>, <i>, <color=#RRGGBB>, <color=red> or a name from the style, <size=40>, <rotate=15> and their ends;
// <sprite name=star>.
// Whatever else stands between angle brackets is text.
MarkedText ReadMarkup(std::string_view text);

// A name from outside, as it may stand within any text: UTF-8 without line ends and the like, and what would be markup
// reads as text.
std::string PlainName(std::string_view name);

}  // namespace engine

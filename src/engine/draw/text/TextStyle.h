#pragma once
#include "engine/base/math/Math.h"

namespace engine {

enum class TextAlign : std::uint8_t { Left, Center, Right };  // scripts that run to the left begin at the right
enum class TextLevel : std::uint8_t { Top, Middle, Bottom };
DESCRIBED_ENUM(TextAlign, Left, Center, Right)
DESCRIBED_ENUM(TextLevel, Top, Middle, Bottom)

// What lies under the letters: an outline, a shadow, a glow. Lengths are those of the text's size.
struct TextHalo {
    float width = 0;  // how far it reaches beyond the letters
    float blur = 0;
    Vec2 offset{0};
    Color color{0, 0, 0, 0};
    friend bool operator==(const TextHalo&, const TextHalo&) = default;
    DESCRIBED(TextHalo, width, blur, offset, color)
};

struct TextStyle {
    std::string font = "Manrope";  // what it lacks comes from the fonts that have it
    int weight = 600;
    float size = 38;
    Color color;
    TextAlign align = TextAlign::Left;
    TextLevel level = TextLevel::Top;
    bool wraps = true;
    bool shortens = false;  // what does not fit ends in three dots
    bool fits = false;      // the largest size from `smallest` to `largest` with which all of it fits
    float smallest = 10, largest = 40;
    float lineSpacing = 1, letterSpacing = 0;
    std::string features;  // of the font: "tnum=1" for numbers that do not tremble
    bool markup = true;
    TextHalo glow, outline;
    friend bool operator==(const TextStyle&, const TextStyle&) = default;
    DESCRIBED(TextStyle, font, weight, size, color, align, level, wraps, shortens, fits, smallest, largest, lineSpacing,
              letterSpacing, features, markup, glow, outline)
};

}  // namespace engine

#pragma once
#include <array>
#include <string_view>

#include "Palette.h"

namespace covers {

using Pitches = std::array<int, 8>;  // in semitones; C4 is 48

// A cover of 600 by 600 as SVG. Without a motif it is star trails.
std::string paint(const Colour& light, std::string_view motif, const Pitches& pitches);

}  // namespace covers

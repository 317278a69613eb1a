#pragma once
#include <array>
#include <string_view>

#include "Palette.h"

namespace covers {

using Pitches = std::array<int, 8>;  // in semitones; C4 is 48

// A cover of 600 by 600 as SVG. The first of the genres that has a motif chooses it; with none it is star trails.
std::string paint(const Colour& light, std::string_view genres, const Pitches& pitches);

}  // namespace covers

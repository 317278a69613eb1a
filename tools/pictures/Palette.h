#pragma once
#include <string>

namespace covers {

struct Colour {
    double hue = 0;  // degrees
    double saturation = 0;
    double lightness = 0;
};

Colour parseColour(const std::string& text);  // "#5C8DFF"; throws for others
std::string hex(const Colour& colour);

// The colours of a cover. All follow from the song's light: night lies towards indigo, starlight towards gold.
struct Palette {
    // With a deep sky a solid motif stands out; star trails need none.
    Palette(const Colour& light, bool deepSky);
    Colour trail(double outwards) const;  // from `inner` at 0 to `outer` at 1

    Colour zenith, horizon, dawn, inner, outer;
};

}  // namespace covers

#include "Palette.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace covers {

// How far to turn, at most half a circle either way
static double turn(double from, double to) { return std::remainder(to - from, 360.0); }

Colour parseColour(const std::string& text) {
    if (text.size() != 7 || text[0] != '#')
        throw std::invalid_argument(fmt::format("'{}' is no colour like #5C8DFF", text));
    const auto part = [&](int at) { return std::stoi(text.substr(at, 2), nullptr, 16) / 255.0; };
    const double red = part(1), green = part(3), blue = part(5);
    const double high = std::max({red, green, blue}), low = std::min({red, green, blue});
    const double range = high - low, lightness = (high + low) / 2;
    if (range == 0) return {0, 0, lightness};
    const double sixth = high == red     ? (green - blue) / range
                         : high == green ? (blue - red) / range + 2
                                         : (red - green) / range + 4;
    return {sixth * 60, range / (1 - std::abs(2 * lightness - 1)), lightness};
}

std::string hex(const Colour& colour) {
    const auto part = [&](int offset) {
        const double k = std::fmod(offset + colour.hue / 30 + 24, 12);
        const double reach = colour.saturation * std::min(colour.lightness, 1 - colour.lightness);
        const double value = colour.lightness - reach * std::clamp(std::min(k - 3, 9 - k), -1.0, 1.0);
        return static_cast<int>(std::lround(value * 255));
    };
    return fmt::format("#{:02X}{:02X}{:02X}", part(0), part(8), part(4));
}

Palette::Palette(const Colour& light, bool deepSky) : inner(light) {
    constexpr double indigo = 250, gold = 40;
    zenith = {light.hue + 0.8 * turn(light.hue, indigo), 0.65, 0.12};
    horizon = {light.hue + (deepSky ? 0.5 : 0.25) * turn(light.hue, indigo), 0.66, 0.4};
    dawn = {light.hue + (deepSky ? 0.3 : 0.1) * turn(light.hue, indigo), std::max(light.saturation, 0.9),
            light.lightness};
    const double toGold = turn(light.hue, gold);
    const double shift =
        std::abs(toGold) < 75 ? std::abs(toGold) : std::clamp((180 - std::abs(toGold)) * 0.64, 0.0, 32.0);
    outer = {light.hue + std::copysign(shift, toGold), 1, 0.86};
}

Colour Palette::trail(double outwards) const {
    return {inner.hue + outwards * turn(inner.hue, outer.hue), std::lerp(inner.saturation, outer.saturation, outwards),
            std::lerp(inner.lightness, outer.lightness, outwards)};
}

}  // namespace covers

// Paints the cover of a song: a night sky photographed for as long as the first eight notes last.
// Eight stars turn about a pole and leave trails; the higher a note, the lower its star stands.
//
//   cover-painter "#5C8DFF" F#5 B4 C#5 D5 E5 F#5 D5 F#5 > cover.svg
#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <numbers>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace {

struct Colour {
    double hue = 0;  // degrees
    double saturation = 0;
    double lightness = 0;
};

struct Point {
    double x = 0;
    double y = 0;
};

// How far to turn, at most half a circle either way
double turn(double from, double to) { return std::remainder(to - from, 360.0); }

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

int parsePitch(std::string_view note) {
    static constexpr std::string_view letters = "C D EF G A B";
    const auto step = note.empty() ? std::string_view::npos : letters.find(note[0]);
    if (note.size() < 2 || step == std::string_view::npos || note[0] == ' ')
        throw std::invalid_argument(fmt::format("'{}' is no note like F#5", note));
    const int accidental = note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 0;
    return (note.back() - '0') * 12 + static_cast<int>(step) + accidental;
}

// The sky and the trails follow from the song's light: night lies towards indigo, starlight towards gold.
struct Palette {
    explicit Palette(const Colour& light) : inner(light) {
        constexpr double indigo = 250, gold = 40;
        zenith = {light.hue + 0.8 * turn(light.hue, indigo), 0.65, 0.12};
        horizon = {light.hue + 0.25 * turn(light.hue, indigo), 0.66, 0.4};
        dawn = {light.hue + 0.1 * turn(light.hue, indigo), std::max(light.saturation, 0.9), light.lightness};
        const double toGold = turn(light.hue, gold);
        const double shift =
            std::abs(toGold) < 75 ? std::abs(toGold) : std::clamp((180 - std::abs(toGold)) * 0.64, 0.0, 32.0);
        outer = {light.hue + std::copysign(shift, toGold), 1, 0.86};
    }

    Colour trail(double outwards) const {
        return {inner.hue + outwards * turn(inner.hue, outer.hue),
                std::lerp(inner.saturation, outer.saturation, outwards),
                std::lerp(inner.lightness, outer.lightness, outwards)};
    }

    Colour zenith, horizon, dawn, inner, outer;
};

std::string paint(const Colour& light, const std::vector<int>& pitches) {
    const Palette palette(light);
    const auto [lowest, highest] = std::minmax_element(pitches.begin(), pitches.end());
    const double range = std::max(1, *highest - *lowest);
    const auto height = [&](int pitch) { return (pitch - *lowest) / range; };

    const bool poleRight = height(pitches.front()) > 0.5;
    const Point pole = {poleRight ? 470.0 : 130.0, 470};
    const auto onRing = [&](double radius, double degrees) {
        const double angle = degrees * std::numbers::pi / 180;
        return Point{pole.x + (poleRight ? -1 : 1) * radius * std::cos(angle), pole.y - radius * std::sin(angle)};
    };

    std::string gradients, trails, stars;
    for (std::size_t i = 0; i < pitches.size(); ++i) {
        const double radius = 62 + 53.0 * i;
        const double degrees = 92 * (1 - height(pitches[i]));
        const Point star = onRing(radius, degrees), tail = onRing(radius, degrees + 105);
        const std::string colour = hex(palette.trail(pitches.size() > 1 ? i / (pitches.size() - 1.0) : 0));
        gradients += fmt::format(R"svg(
    <linearGradient id="t{0}" gradientUnits="userSpaceOnUse" x1="{1:.1f}" y1="{2:.1f}" x2="{3:.1f}" y2="{4:.1f}">
      <stop offset=".1" stop-color="{5}" stop-opacity="0"/><stop offset=".8" stop-color="{5}"/><stop offset="1" stop-color="#fff"/>
    </linearGradient>)svg",
                                 i, tail.x, tail.y, star.x, star.y, colour);
        trails += fmt::format(R"svg(
    <path d="M{:.1f} {:.1f}A{} {} 0 0 {} {:.1f} {:.1f}" stroke="url(#t{})"/>)svg",
                              tail.x, tail.y, radius, radius, poleRight ? 0 : 1, star.x, star.y, i);
        stars += fmt::format(R"svg(
    <circle cx="{0:.1f}" cy="{1:.1f}" r="{2}"/><circle cx="{0:.1f}" cy="{1:.1f}" r="15" fill="#fff"/>)svg",
                             star.x, star.y, 46 + 2 * i);
    }

    return fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="600" height="600" viewBox="0 0 600 600">
  <defs>
    <linearGradient id="night" x1="0" y1="0" x2="0" y2="1">
      <stop offset="0" stop-color="{0}"/><stop offset="1" stop-color="{1}"/>
    </linearGradient>
    <radialGradient id="dawn">
      <stop offset="0" stop-color="{2}" stop-opacity=".75"/><stop offset="1" stop-color="{2}" stop-opacity="0"/>
    </radialGradient>
    <radialGradient id="glow">
      <stop offset="0" stop-color="#fff" stop-opacity=".9"/><stop offset=".4" stop-color="{3}" stop-opacity=".3"/>
      <stop offset="1" stop-color="{3}" stop-opacity="0"/>
    </radialGradient>{4}
  </defs>
  <path d="M0 0h600v600H0z" fill="url(#night)"/>
  <circle cx="{5}" cy="600" r="420" fill="url(#dawn)"/>
  <g fill="none" stroke-width="30">{6}
  </g>
  <g fill="url(#glow)">{7}
  </g>
</svg>
)svg",
                       hex(palette.zenith), hex(palette.horizon), hex(palette.dawn), hex(palette.outer), gradients,
                       pole.x, trails, stars);
}

}  // namespace

int main(int count, char** arguments) {
    try {
        if (count < 3) throw std::invalid_argument("usage: cover-painter COLOUR NOTE...");
        std::vector<int> pitches;
        for (int i = 2; i < count; ++i) pitches.push_back(parsePitch(arguments[i]));
        fmt::print("{}", paint(parseColour(arguments[1]), pitches));
        return 0;
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}

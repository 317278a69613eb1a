#include "Motifs.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>
#include <vector>

namespace covers {
namespace {

using fmt::format;
using Text = const std::string&;

struct Point {
    double x = 0, y = 0;
};

Point polar(Point centre, double radius, double degrees) {  // anticlockwise from the right
    const double angle = degrees * std::numbers::pi / 180;
    return {centre.x + radius * std::cos(angle), centre.y - radius * std::sin(angle)};
}

// A cover while it is painted: the melody, its colours, and the SVG so far.
class Sheet {
public:
    struct Stop {
        double at;
        std::string colour;
        double alpha = 1;
    };

    Sheet(const Palette& palette, const Pitches& notes)
        : pitches(notes),
          dark(hex(palette.zenith)),
          sky(hex(palette.horizon)),
          dawn(hex(palette.dawn)),
          palette_(palette) {}

    int range() const { return std::ranges::max(pitches) - std::ranges::min(pitches); }
    double height(int i) const { return (pitches[i] - std::ranges::min(pitches)) / std::max(1.0, 1.0 * range()); }
    int highest() const { return static_cast<int>(std::ranges::max_element(pitches) - pitches.begin()); }
    std::vector<int> highestFirst() const {
        std::vector<int> order(pitches.size());
        std::iota(order.begin(), order.end(), 0);
        std::ranges::sort(order, [&](int a, int b) { return std::pair(-pitches[a], a) < std::pair(-pitches[b], b); });
        return order;
    }
    std::string light(double outwards) const { return hex(palette_.trail(outwards)); }

    std::string downwards(std::initializer_list<Stop> stops) { return gradient("linear", R"(x2="0" y2="1")", stops); }
    std::string along(Point from, Point to, std::initializer_list<Stop> stops) {
        return gradient("linear",
                        format(R"(gradientUnits="userSpaceOnUse" x1="{:.1f}" y1="{:.1f}" x2="{:.1f}" y2="{:.1f}")",
                               from.x, from.y, to.x, to.y),
                        stops);
    }
    std::string outwards(std::initializer_list<Stop> stops) { return gradient("radial", "", stops); }

    void add(Text element) { body_ += "  " + element + "\n"; }
    void disc(Point at, double radius, Text fill, Text more = "") {
        add(format(R"(<circle cx="{:.1f}" cy="{:.1f}" r="{:.1f}" fill="{}" {}/>)", at.x, at.y, radius, fill, more));
    }
    void box(Point at, double width, double tall, Text fill, Text more = "") {
        add(format(R"(<rect x="{:.1f}" y="{:.1f}" width="{}" height="{}" fill="{}" {}/>)", at.x, at.y, width, tall,
                   fill, more));
    }
    void polygon(const std::vector<Point>& corners, Text fill, Text more = "") {
        std::string points;
        for (const Point& p : corners) points += format("{:.1f},{:.1f} ", p.x, p.y);
        add(format(R"(<polygon points="{}" fill="{}" stroke-linejoin="round" {}/>)", points, fill, more));
    }
    void arc(Point centre, double radius, double from, double to, Text paint, double width) {
        const Point a = polar(centre, radius, from), b = polar(centre, radius, to);
        add(format(R"(<path d="M{:.1f} {:.1f}A{:.1f} {:.1f} 0 0 {} {:.1f} {:.1f}" fill="none" {}/>)", a.x, a.y, radius,
                   radius, to > from ? 0 : 1, b.x, b.y, stroke(paint, width)));
    }
    void lamp(Point at, double radius) { disc(at, radius, outwards({{0, dawn, 0.75}, {1, dawn, 0}})); }
    void glow(Point at, double radius) {
        disc(at, radius, outwards({{0, "#fff", 0.9}, {0.4, light(1), 0.3}, {1, light(1), 0}}));
    }
    void ground(double lampX = 300) {
        box({0, 0}, 600, 600, downwards({{0, dark}, {1, sky}}));
        lamp({lampX, 600}, 420);
    }
    static std::string stroke(Text paint, double width) {
        return format(R"(stroke="{}" stroke-width="{}" )", paint, width);
    }
    static std::string opacity(double alpha) { return format(R"(opacity="{}")", alpha); }

    std::string svg() const {
        return format("<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"600\" height=\"600\">\n{}</svg>\n", body_);
    }

    const Pitches pitches;
    const std::string dark, sky, dawn;

private:
    std::string gradient(std::string_view kind, Text place, std::initializer_list<Stop> stops) {
        std::string list;
        for (const Stop& s : stops)
            list += format(R"(<stop offset="{}" stop-color="{}" stop-opacity="{}"/>)", s.at, s.colour, s.alpha);
        add(format(R"(<{0}Gradient id="g{1}" {2}>{3}</{0}Gradient>)", kind, ++gradients_, place, list));
        return format("url(#g{})", gradients_);
    }
    Palette palette_;
    std::string body_;
    int gradients_ = 0;
};

// A night sky photographed for as long as the notes last: the higher a note, the lower its star stands.
void starTrails(Sheet& s) {
    const bool poleRight = s.height(0) > 0.5;
    const Point pole{poleRight ? 470.0 : 130.0, 470};
    const auto mirrored = [&](double degrees) { return poleRight ? 180 - degrees : degrees; };
    s.ground(pole.x);
    std::vector<Point> stars;
    for (int i = 0; i < 8; ++i) {
        const double radius = 62 + 53.0 * i, head = mirrored(92 * (1 - s.height(i)));
        const double tail = head + (poleRight ? -105 : 105);
        stars.push_back(polar(pole, radius, head));
        const std::string colour = s.light(i / 7.0);
        s.arc(pole, radius, tail, head,
              s.along(polar(pole, radius, tail), stars.back(), {{0.1, colour, 0}, {0.8, colour}, {1, "#fff"}}), 30);
    }
    for (int i = 0; i < 8; ++i) {
        s.glow(stars[i], 46 + 2 * i);
        s.disc(stars[i], 15, "#fff");
    }
}

void bubbles(Sheet& s) {
    s.ground();
    const std::string glass = s.downwards({{0, s.sky, 0.3}, {0.6, s.light(0), 0.8}, {1, s.light(1)}});
    for (const int i : s.highestFirst()) {
        const double radius = 36 + 64 * s.height(i);
        const Point at = polar({300, 300}, i % 2 ? 235 : 125, 45.0 * i + 30.0 * s.pitches[0]);
        s.disc(at, radius, glass, Sheet::stroke("#fff", 4));
        s.arc(at, 0.76 * radius, 115, 160, "#fff", 7);
        if (s.height(i) < 0.5) continue;
        s.add(format(R"svg(<g transform="translate({:.1f} {:.1f}) scale({:.2f})" fill="#fff">)svg", at.x, at.y,
                     radius / 100));
        s.add(
            R"svg(<ellipse cx="-14" cy="26" rx="20" ry="15"/><path d="M-2 26v-70h8c4 20 34 22 26 54-2-16-12-24-26-28v44z"/></g>)svg");
    }
}

void skyline(Sheet& s) {
    s.ground();
    s.disc({std::clamp(55.0 + 70 * s.highest(), 170.0, 430.0), 220}, 150,
           s.downwards({{0, s.light(1)}, {1, s.light(0)}}));
    for (int j = 0; j < 9; ++j) s.box({-15.0 + 70 * j, 400 - 150 * s.height(7 - j % 8)}, 70, 600, s.sky);
    for (int i = 0; i < 8; ++i) {
        const Point roof{23.0 + 70 * i, 440 - 260 * s.height(i)};
        s.box(roof, 64, 600, s.dark);
        s.box(roof, 64, 8, "#fff");
        for (int window = 0; window < 24; ++window) {
            const int row = window / 2, column = window % 2;
            if ((s.pitches[i] + row + 2 * column) % 3 == 0) continue;
            s.box({roof.x + 12 + 24 * column, roof.y + 26 + 36 * row}, 16, 20, s.light(i / 7.0));
        }
    }
}

void tunnel(Sheet& s) {
    const Point centre{300, 300};
    s.ground();
    s.box({0, 0}, 600, 600, s.dark, Sheet::opacity(0.6));
    s.lamp(centre, 260);
    s.disc(centre, 15, "#fff");
    const int sides = 3 + s.range() % 4;
    for (int i = 7; i >= 0; --i) {
        std::vector<Point> corners;
        for (int c = 0; c < sides; ++c)
            corners.push_back(polar(centre, 44 * std::pow(1.36, i), 90 + 40 * s.height(i) + 360.0 * c / sides));
        s.polygon(corners, "none", Sheet::stroke(s.light(0), 24 + 6 * i) + Sheet::opacity(0.2));
        s.polygon(corners, "none", Sheet::stroke(s.light(1 - i / 7.0), 6 + 2 * i));
    }
}

void fan(Sheet& s) {
    const Point pivot{300, 520};
    s.ground();
    for (int i = 0; i < 8; ++i) {
        const double towards = 153 - 18.0 * i, reach = 250 + 130 * s.height(i);
        const Point tip = polar(pivot, reach, towards);
        s.polygon({pivot, polar(pivot, reach - 36, towards + 9), tip}, s.light(1));
        s.polygon({pivot, polar(pivot, reach - 36, towards - 9), tip},
                  s.along(pivot, polar(pivot, 266, towards), {{0, s.sky}, {1, s.light(0)}}));
        s.disc(polar(pivot, reach + 24, towards), 11, "#fff");
    }
    s.arc(pivot, 130, 18, 162, s.dark, 14);
    s.arc(pivot, 170, 18, 162, s.dark, 5);
    s.disc(pivot, 44, s.dark);
    s.disc(pivot, 12, "#fff");
}

void peaks(Sheet& s) {
    constexpr double kShore = 480;
    s.ground();
    s.disc({s.highest() < 4 ? 470.0 : 130.0, 140}, 70, s.light(1));
    const std::string shade = s.downwards({{0, s.sky}, {1, s.dark}}),
                      lit = s.downwards({{0, "#fff"}, {0.5, s.light(0.5)}, {1, s.sky}});
    s.add(R"(<g id="peaks">)");
    for (const int i : s.highestFirst()) {
        const double tall = 110 + 250 * s.height(i);
        const auto at = [&](double x, double y) { return Point{20 + 80 * i + x * tall, kShore - y * tall}; };
        s.polygon({at(-0.7, 0), at(0, 1), at(0.7, 0)}, shade);
        s.polygon({at(-0.7, 0), at(0, 1), at(-0.1, 0.55), at(0.05, 0.35), at(-0.15, 0)}, lit);
    }
    s.add("</g>");
    s.box({0, kShore}, 600, 120, s.dark, Sheet::opacity(0.6));
    s.add(R"svg(<use href="#peaks" transform="matrix(1 0 0 -.333 0 640)" opacity=".4"/>)svg");
    s.box({0, kShore - 2}, 600, 4, s.light(1));
}

void mobile(Sheet& s) {
    s.ground();
    for (int i = 0; i < 8; ++i) {
        const bool isSmall = i % 2 == 1;
        const Point at{55.0 + 70 * i, 390 - 270 * s.height(i) + (isSmall ? 56 : 0)};
        const double radius = isSmall ? 36 : 50;
        s.box({at.x - 1.5, 0}, 3, at.y, s.light(1));
        s.glow(at, 2 * radius);
        std::vector<Point> corners;
        for (int c = 0; c < 10; ++c) corners.push_back(polar(at, c % 2 ? radius / 2 : radius, 90 + 36.0 * c));
        s.polygon(corners, isSmall ? "#fff" : s.light(i / 14.0));
    }
    for (int i = 0; i < 7; ++i) s.disc({100.0 * i, i % 2 ? 620.0 : 600.0}, 84, s.light(1), Sheet::opacity(0.4));
    for (int i = 0; i < 6; ++i) s.disc({50 + 100.0 * i, 640}, 80, s.light(1));
}

using Motif = void (*)(Sheet&);
constexpr std::pair<std::string_view, Motif> kMotifs[] = {
    {"bubbles", bubbles}, {"skyline", skyline}, {"tunnel", tunnel}, {"fan", fan}, {"peaks", peaks}, {"mobile", mobile},
};

}  // namespace

std::string paint(const Colour& light, std::string_view motif, const Pitches& pitches) {
    const auto* const chosen = std::ranges::find(kMotifs, motif, &std::pair<std::string_view, Motif>::first);
    const bool hasMotif = chosen != std::end(kMotifs);
    Sheet sheet(Palette(light, hasMotif), pitches);
    (hasMotif ? chosen->second : starTrails)(sheet);
    return sheet.svg();
}

}  // namespace covers

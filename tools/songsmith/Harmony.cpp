#include "Harmony.h"

#include <algorithm>
#include <map>
#include <sstream>

#include <fmt/format.h>

namespace songsmith {
namespace {

const std::map<std::string_view, std::vector<int>> kQualities = {
    {"", {0, 4, 7}},         {"m", {0, 3, 7}},         {"7", {0, 4, 7, 10}},      {"m7", {0, 3, 7, 10}},
    {"maj7", {0, 4, 7, 11}}, {"6", {0, 4, 7, 9}},      {"m6", {0, 3, 7, 9}},      {"dim", {0, 3, 6}},
    {"dim7", {0, 3, 6, 9}},  {"m7b5", {0, 3, 6, 10}},  {"aug", {0, 4, 8}},        {"sus2", {0, 2, 7}},
    {"sus4", {0, 5, 7}},     {"7sus4", {0, 5, 7, 10}}, {"add9", {0, 4, 7, 14}},   {"madd9", {0, 3, 7, 14}},
    {"5", {0, 7}},           {"9", {0, 4, 7, 10, 14}}, {"m9", {0, 3, 7, 10, 14}}, {"maj9", {0, 4, 7, 11, 14}},
};

int readPitchClass(std::string_view& text) {
    constexpr int kSemitones[] = {9, 11, 0, 2, 4, 5, 7};
    if (text.empty() || text[0] < 'A' || text[0] > 'G') throw std::invalid_argument("a chord begins with A to G");
    int pitch = kSemitones[text[0] - 'A'];
    text.remove_prefix(1);
    if (text.starts_with('#')) ++pitch;
    if (text.starts_with('b')) --pitch;
    if (text.starts_with('#') || text.starts_with('b')) text.remove_prefix(1);
    return (pitch + 12) % 12;
}

int above(int low, int pitchClass) { return low + ((pitchClass - low) % 12 + 12) % 12; }

}  // namespace

int Chord::figure(char figure) const {
    const int third = tones.size() > 2 ? tones[1] : 7;
    const int fifth = tones.size() > 2 ? tones[2] : 7;
    switch (figure) {
        case '1': return 0;
        case '3': return third;
        case '5': return fifth;
        case '6': return third == 4 && tones.size() == 3 ? 9 : 10;  // only plain major chords get the sixth
        case '7': return tones.size() > 3 && tones[3] < 12 ? tones[3] : 12;
        case '8': return 12;
        case '9': return 14;
        case 'a': return 12 + third;
        case 'c': return 12 + fifth;
        case 'f': return 24;
        default: throw std::invalid_argument(fmt::format("'{}' is no figure of a pattern", figure));
    }
}

std::vector<int> Chord::close(int low) const {
    std::vector<int> pitches;
    for (int tone : tones) pitches.push_back(above(low, root + tone));
    std::ranges::sort(pitches);
    return pitches;
}

const Chord& Harmony::at(Ticks time) const {
    const auto next = std::ranges::upper_bound(changes, time, {}, &Change::start);
    return next == changes.begin() ? next->chord : std::prev(next)->chord;
}

Ticks Harmony::changeAfter(Ticks time) const {
    const auto next = std::ranges::upper_bound(changes, time, {}, &Change::start);
    return next == changes.end() ? length : next->start;
}

Chord readChord(std::string_view symbol) {
    std::string_view rest = symbol;
    Chord chord;
    chord.root = chord.bass = readPitchClass(rest);
    const size_t slash = rest.find('/');
    const auto quality = kQualities.find(rest.substr(0, slash));
    if (quality == kQualities.end()) throw std::invalid_argument(fmt::format("the chord '{}' is not known", symbol));
    chord.tones = quality->second;
    if (slash != std::string_view::npos) {
        rest.remove_prefix(slash + 1);
        chord.bass = readPitchClass(rest);
    }
    return chord;
}

Harmony readHarmony(std::string_view text, Ticks bar) {
    Harmony harmony;
    std::vector<Chord> chords;
    std::istringstream bars{std::string(text)};
    for (std::string measure; std::getline(bars, measure, '|');) {
        std::istringstream symbols(measure);
        std::vector<Chord> now;
        for (std::string symbol; symbols >> symbol;) {
            if (symbol == "%") now = chords;
            else now.push_back(readChord(symbol));
        }
        if (now.empty()) continue;
        chords = now;
        const Ticks share = bar / static_cast<Ticks>(chords.size());
        for (size_t i = 0; i < chords.size(); ++i) {
            harmony.changes.push_back({harmony.length + share * static_cast<Ticks>(i), chords[i]});
        }
        harmony.length += bar;
    }
    if (harmony.changes.empty()) throw std::invalid_argument("there are no chords");
    return harmony;
}

}  // namespace songsmith

// Paints the cover of a song from its light, its motif and its first eight notes.
//
//   cover-painter "#5C8DFF" bubbles F#5 B4 C#5 D5 E5 F#5 D5 F#5 > cover.svg
#include <fmt/format.h>

#include <cstdio>
#include <stdexcept>
#include <string_view>

#include "Motifs.h"

namespace {

int parsePitch(std::string_view note) {
    static constexpr std::string_view letters = "C D EF G A B";
    const auto step = note.empty() ? std::string_view::npos : letters.find(note[0]);
    if (note.size() < 2 || step == std::string_view::npos || note[0] == ' ')
        throw std::invalid_argument(fmt::format("'{}' is no note like F#5", note));
    const int accidental = note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 0;
    return (note.back() - '0') * 12 + static_cast<int>(step) + accidental;
}

}  // namespace

int main(int count, char** arguments) {
    try {
        covers::Pitches pitches;
        if (count != 3 + std::ssize(pitches))
            throw std::invalid_argument("usage: cover-painter COLOUR MOTIF and eight notes");
        for (std::size_t i = 0; i < pitches.size(); ++i) pitches[i] = parsePitch(arguments[3 + i]);
        fmt::print("{}", covers::paint(covers::parseColour(arguments[1]), arguments[2], pitches));
        return 0;
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}

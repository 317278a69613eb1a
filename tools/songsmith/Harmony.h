#pragma once

#include <string_view>
#include <vector>

#include "Note.h"

namespace songsmith {

struct Chord {
    int root = 0;  // pitch classes, C = 0
    int bass = 0;
    std::vector<int> tones;  // semitones above the root, ascending from 0

    // The tone that a figure of a pattern names (1 3 5 6 7 8 9, a = tenth, c = twelfth, f = two octaves).
    int figure(char figure) const;
    // All tones, each in the octave that begins at `low`: neighbouring chords move by small steps.
    std::vector<int> close(int low) const;
};

struct Harmony {
    struct Change {
        Ticks start;
        Chord chord;
    };
    std::vector<Change> changes;
    Ticks length = 0;

    const Chord& at(Ticks time) const;
    Ticks changeAfter(Ticks time) const;  // or the end
};

// "Bm7", "F#", "C/E", "Gsus4". Throws std::invalid_argument.
Chord readChord(std::string_view symbol);
// Bars between "|", the chords of a bar share it evenly, "%" repeats the bar before.
Harmony readHarmony(std::string_view text, Ticks bar);

}  // namespace songsmith

#pragma once

#include <string_view>
#include <vector>

#include "Note.h"

namespace songsmith {

// A melody. Notes before the first full bar have negative starts.
struct Tune {
    std::vector<Note> notes;
    Ticks length = 0;
};

// Reads ABC notation: pitches, lengths, rests, chords, ties, triplets, broken rhythm, staccato dots.
// A slur is one sliding tile; !name! before a note or slur asks for another kind of tile.
// `sharps` is the key signature (negative: flats). Throws std::invalid_argument for bars that do not add up.
Tune readTune(std::string_view abc, Ticks unit, Ticks bar, int sharps);

}  // namespace songsmith

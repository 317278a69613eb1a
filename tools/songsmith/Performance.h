#pragma once

#include <vector>

#include "Score.h"

namespace songsmith {

// A note as it is played, in seconds of the recording.
struct Sound {
    Ticks at = 0;  // place in the song, before swing and tempo
    double start = 0, end = 0;
    int pitch = 60;
    int velocity = 80;
    Tile tile = Tile::Plain;
    int slur = 0;
    int section = 0;     // index in the form
    bool chord = false;  // a tone of an accompanying chord
    bool pedal = false;  // may ring until the chord changes
};

struct Performance {
    std::vector<std::vector<Sound>> parts;  // as in Score::parts, each in time order
    double end = 0;                         // of the last note
    double lastStart = 0;
    std::vector<double> changes;   // of the chords
    std::vector<double> sections;  // where each of the form begins
};

constexpr double kLeadIn = 0.25;  // silence before the first note, seconds

Performance perform(const Score& score);

}  // namespace songsmith

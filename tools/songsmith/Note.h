#pragma once

#include <stdexcept>
#include <string>

namespace songsmith {

// Score time. Fine enough for triplets and swing, coarse enough to compare with ==.
using Ticks = int;
constexpr Ticks kQuarter = 960;
constexpr Ticks kWhole = 4 * kQuarter;

// What the player meets where a note is heard. `Plain` becomes a tap or a hold by its length.
enum class Tile {
    Plain,
    None,
    Strong,
    FlickDown,
    FlickLeft,
    FlickUp,
    FlickRight,
    AllStrong,
    AllFlick,
    Spam,
    Slide,
    Wavy,
    Trace,
    Big,
    Dotted
};

struct Note {
    Ticks start = 0;
    Ticks length = 0;
    int pitch = 60;
    float accent = 0;        // added to the force that place and level give
    float sounding = 0.95f;  // share of the length that is held
    Tile tile = Tile::Plain;
    int slur = 0;        // notes of one number share one tile
    bool chord = false;  // a tone of an accompanying chord
    bool pedal = false;  // such a tone that is broken or held
};

// A fault in what the composer wrote; `what()` reads "file:line: message".
struct ScoreError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

}  // namespace songsmith

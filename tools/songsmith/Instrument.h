#pragma once

#include <string_view>

namespace songsmith {

struct Patch;  // a sound of our own synthesiser

struct Instrument {
    std::string_view name;
    int program = 0;  // General MIDI, from 0
    int low = 53;     // chords and figures are built upwards from here
    bool drums = false;
    const Patch* patch = nullptr;  // set: played by the synthesiser, not from the sound font
};

// Throws std::invalid_argument for an unknown name.
const Instrument& instrument(std::string_view name);

}  // namespace songsmith

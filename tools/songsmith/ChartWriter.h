#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Performance.h"

namespace songsmith {

// The MIDI file that the game makes its tiles from.
struct ChartFile {
    std::vector<std::uint8_t> midi;
    double tileMilliseconds = 0;  // length of one tile; the catalogue hands it to the game
    std::vector<double> times;    // of the tiles, seconds of the recording
};

ChartFile writeChart(const Score& score, const Performance& performance, const Chart& chart);

}  // namespace songsmith

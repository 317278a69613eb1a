#pragma once

#include <vector>

#include "Audio.h"
#include "Orchestra.h"

namespace songsmith {

struct Recording {
    Audio audio;
    std::vector<double> leads;  // for each section with tiles: the tapped part against all others together, dB
};

// Plays all parts, balances them by measured loudness and masters the sum.
Recording record(const Score& score, const Performance& performance, Orchestra& orchestra);

}  // namespace songsmith

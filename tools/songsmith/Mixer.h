#pragma once

#include "Audio.h"
#include "Orchestra.h"

namespace songsmith {

// Plays all parts, balances them by measured loudness and masters the sum.
Audio record(const Score& score, const Performance& performance, Orchestra& orchestra);

}  // namespace songsmith

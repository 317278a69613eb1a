#pragma once

#include <vector>

#include "Performance.h"

namespace songsmith {

// A note that the player touches, with the lanes it lies on.
struct TileEvent {
    Tile tile = Tile::Plain;
    Ticks at = 0;
    int section = 0;
    double start = 0, end = 0;  // seconds; a tap ends where it starts
    int pitch = 60;
    bool pair = false;           // two tiles at once, one for each thumb
    std::vector<double> starts;  // of all notes under a slur
    std::vector<int> lanes;      // one for each of `starts`, or the pair's two

    bool held() const { return end > start; }
};

inline constexpr int kTapPercent = 70;  // of a tile: how long a tapped note is written

// Chooses the notes that become tiles and spreads them over the lanes so that two thumbs can follow.
std::vector<TileEvent> layTiles(const Score& score, const Performance& performance, const Chart& chart);

}  // namespace songsmith

#pragma once
#include "engine/base/PerRun.h"

namespace game {

// What is counted while a song is played. Cleared when a new play begins.
struct Counter {
    int touches = 0;  // fingers that were down at each tap
    int tile_hit = 0;
    int perfect = 0, great = 0, good = 0, bad = 0;
    int perfect_streak = 0;  // the longest one
    int current_perfect_streak = 0;
    float time_played = 0;   // seconds
    int continue_count = 0;  // shields shown
    int score = 0;
    int star = 0;  // 1 to 3 stars, 4 to 6: with as many crowns
    int bonusTileHit = 0;

    void Clear() { *this = {}; }
};

Counter& TheCounter();

}  // namespace game

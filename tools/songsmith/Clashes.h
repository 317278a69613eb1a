#pragma once

#include "Performance.h"

namespace songsmith {

// Two parts that hold notes a semitone, a major seventh or a minor ninth apart, though the chord has not both.
struct Clash {
    int section;  // index in the form
    int bar;      // of that section, from 1
    size_t parts[2];
    int pitches[2];
    double seconds;  // not counting those in which an earlier clash still sounds
};

// Notes that pass quickly are left out.
std::vector<Clash> findClashes(const Score& score, const Performance& performance);

// Chords leave out the tones that clash with a melody: a fourth over a chord makes its third wait. Broken chords take
// the nearest tone that goes with it.
void makeRoomForMelodies(const Score& score, Performance& performance);

}  // namespace songsmith

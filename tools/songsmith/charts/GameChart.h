#pragma once
// Charts of the small games, made from the tiles and strokes of the very songs that are heard. To add a game's:
//
//  1. resources/songs/games.json: the game with its songs, each with the notes that it has in a second at most;
//  2. a file GAME.cpp here, which writes the chart of one song and names the function:
//
//         const bool added = addGame("merrowin", &writeMerrowin);
//
// `cmake --build build/tools` then makes cached_songs/SONG.GAME.mid of each; a chart that breaks the game's own rules
// is an error there (see checkTimes). Times are seconds of the recording.
#include <algorithm>
#include <cmath>
#include <functional>
#include <string>

#include "../MidiWriter.h"
#include "../Performance.h"
#include "../Tiles.h"

namespace songsmith {

struct GameSong {
    const Score& score;
    const Performance& performance;
    double mostASecond = 2;  // notes

    int tick(double seconds) const;        // at the song's first tempo, in kGamePulses a quarter
    double beat(Ticks at) const;           // place in its bar, in quarters from 0
    std::vector<TileEvent> tiles() const;  // of the song's main chart, by time
};
constexpr int kGamePulses = 960;

using MidiBytes = std::vector<std::uint8_t>;
MidiBytes gameFile(const GameSong& song, std::vector<MidiTrack> tracks);

// Keeps what stands on heavier beats first, and nothing closer to another than `apart` seconds.
template <class T>
std::vector<T> thinOut(const std::vector<T>& all, double apart, const std::function<int(const T&)>& weight) {
    std::vector<const T*> order;
    for (const T& one : all) order.push_back(&one);
    std::ranges::stable_sort(order, std::greater(), [&](const T* one) { return weight(*one); });
    std::vector<T> kept;
    for (const T* one : order) {
        const auto isClose = [&](const T& other) { return std::abs(other.start - one->start) < apart; };
        if (std::ranges::none_of(kept, isClose)) kept.push_back(*one);
    }
    std::ranges::sort(kept, {}, &T::start);
    return kept;
}
int weightOfBeat(const GameSong& song, Ticks at);  // 3: the bar's first beat, 2: others, 1: eighths, 0: the rest

// Throws for a note before `first`, or one closer to the last than `apart` seconds.
void checkTimes(const GameSong& song, const std::vector<double>& times, double first, double apart);

using WriteGameChart = MidiBytes (*)(const GameSong& song);
bool addGame(const std::string& name, WriteGameChart write);
WriteGameChart findGame(const std::string& name);  // throws for an unknown one

}  // namespace songsmith

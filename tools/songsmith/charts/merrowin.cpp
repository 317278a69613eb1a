#include <cmath>

#include "GameChart.h"

namespace songsmith {
namespace {

constexpr double kFirst = 1;       // seconds; before the music sounds, an action would spoil the note
constexpr double kApart = 0.3;     // an action settles every note within 0.15 s
constexpr int kMostOnOneSide = 6;  // in a row
constexpr int kKick = 60, kPunch = 62;

// The body follows the melody: where it rises the merrow kicks, where it falls it punches. Each side has two numbers in
// turn, so that the game's parser moves no note to another lane.
MidiBytes writeMerrowin(const GameSong& song) {
    std::vector<TileEvent> tiles = song.tiles();
    std::erase_if(tiles, [](const TileEvent& tile) { return tile.start < kFirst; });
    const double apart = std::max(kApart, 0.8 / song.mostASecond);
    tiles = thinOut<TileEvent>(tiles, apart, [&](const TileEvent& tile) { return weightOfBeat(song, tile.at); });

    MidiTrack track("notes");
    std::vector<double> times;
    bool kicks = true;
    int inARow = 0, turn = 0, pitch = tiles.empty() ? 0 : tiles.front().pitch;
    for (const TileEvent& tile : tiles) {
        const bool before = kicks;
        if (tile.pitch != pitch) kicks = tile.pitch > pitch;
        pitch = tile.pitch;
        if (kicks == before && inARow == kMostOnOneSide) kicks = !kicks;
        inARow = kicks == before ? inARow + 1 : 1;
        const int tick = song.tick(tile.start);
        track.note(tick, tick + kGamePulses / 8, (kicks ? kKick : kPunch) + turn, 100);
        turn = 1 - turn;
        times.push_back(tile.start);
    }
    checkTimes(song, times, kFirst, kApart);
    return gameFile(song, {track});
}

const bool added = addGame("merrowin", &writeMerrowin);

}  // namespace
}  // namespace songsmith

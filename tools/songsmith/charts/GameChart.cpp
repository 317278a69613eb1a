#include "GameChart.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <map>

namespace songsmith {
namespace {

// Rounded down: the games divide again, and lose a beat a minute otherwise.
int microseconds(const Score& score) { return static_cast<int>(60e6 / score.tempo); }

std::map<std::string, WriteGameChart>& games() {
    static std::map<std::string, WriteGameChart> all;
    return all;
}

}  // namespace

int GameSong::tick(double seconds) const {
    return static_cast<int>(std::lround(seconds * 1e6 / microseconds(score) * kGamePulses));
}
double GameSong::beat(Ticks at) const {
    return static_cast<double>(((at % score.bar) + score.bar) % score.bar) / kQuarter;
}
std::vector<TileEvent> GameSong::tiles() const {
    std::vector<TileEvent> events = layTiles(score, performance, score.charts.front());
    std::ranges::stable_sort(events, {}, &TileEvent::start);
    return events;
}

MidiBytes gameFile(const GameSong& song, std::vector<MidiTrack> tracks) {
    return midiFile(kGamePulses, microseconds(song.score), song.score.bar / kQuarter, std::move(tracks));
}

int weightOfBeat(const GameSong& song, Ticks at) {
    const double beat = song.beat(at);
    if (beat == 0) return 3;
    if (beat == std::floor(beat)) return 2;
    return beat * 2 == std::floor(beat * 2) ? 1 : 0;
}

void checkTimes(const GameSong& song, const std::vector<double>& times, double first, double apart) {
    constexpr double kRounding = 0.001;
    double last = -1e9;
    for (const double time : times) {
        if (time < first - kRounding || time - last < apart - kRounding) {
            throw ScoreError(
                fmt::format("{}: a note at {:.3f} s comes too early or too soon after another", song.score.id, time));
        }
        last = time;
    }
    if (times.empty()) throw ScoreError(song.score.id + ": the chart has no notes");
}

bool addGame(const std::string& name, WriteGameChart write) { return games().emplace(name, write).second; }
WriteGameChart findGame(const std::string& name) {
    const auto found = games().find(name);
    if (found == games().end()) throw std::runtime_error("there are no charts for " + name);
    return found->second;
}

}  // namespace songsmith

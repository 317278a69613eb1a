// Moths on two threads. The hands that play a tile in the main game catch the same note here.
#include <array>
#include <map>
#include <utility>

#include "GameChart.h"

namespace songsmith {
namespace {

// The chart's own language: numbers are lanes, velocities are kinds.
constexpr int kLeft = 96, kRight = 97, kShownLeft = 95, kShownRight = 98;
constexpr int kSingle = 1, kStep = 5, kDouble = 10, kHeart = 50, kRapid = 100;
constexpr int kStraight = 24, kWays[] = {25, 26, 27};  // C1, and C#1, D1, D#1

constexpr double kEarly = 0.07;                   // the play adds 0.1 s, and its sound is heard 0.03 s late
constexpr double kFirst = 2.3;                    // a note travels for 2.1 s
constexpr double kApart = 0.3, kAfterHold = 0.4;  // on one side
constexpr double kHeld = 0.55;                    // the game takes notes of over 0.5 s for long ones
constexpr double kCocoon = 2, kAroundCocoon = 0.5;
constexpr double kHearts = 20;
constexpr int kChorusMood = 3;

struct Note {
    double start = 0, end = 0;
    int kind = kSingle;
    bool isLeft = false;
    int section = 0;
    bool isHeld() const { return end - start > kHeld; }
};

class VellotapChart {
public:
    explicit VellotapChart(const GameSong& song) : song_(song) {}

    MidiBytes write() {
        std::vector<TileEvent> tiles = song_.tiles();
        std::erase_if(tiles, [](const TileEvent& tile) { return tile.start < kFirst; });
        const double apart = 0.8 / song_.mostASecond;
        tiles = thinOut<TileEvent>(tiles, apart, [&](const TileEvent& tile) { return weightOfBeat(song_, tile.at); });
        findCocoons(tiles);
        for (const TileEvent& tile : tiles) take(tile);
        addHearts();

        MidiTrack track("notes");
        std::vector<double> times;
        for (const Note& note : notes_) {
            const double length = note.kind == kRapid || note.isHeld() ? note.end - note.start : 0.1;
            const int tick = song_.tick(note.start - kEarly);
            track.note(tick, tick + song_.tick(length), note.isLeft ? kLeft : kRight, note.kind);
            times.push_back(note.start);
        }
        checkTimes(song_, times, kFirst, 0.1);
        return gameFile(song_, {track, ways(tiles)});
    }

private:
    // The last long tile of each loud section becomes a cocoon; where none is long, the last one on a bar's first beat.
    void findCocoons(const std::vector<TileEvent>& tiles) {
        std::map<int, const TileEvent*> last;
        for (const TileEvent& tile : tiles) {
            const int mood = song_.score.sections.at(song_.score.form[tile.section]).mood;
            if (mood < kChorusMood) continue;
            const TileEvent*& kept = last[tile.section];
            const bool isLong = tile.end - tile.start > kHeld, wasLong = kept && kept->end - kept->start > kHeld;
            if (isLong || (!wasLong && weightOfBeat(song_, tile.at) == 3)) kept = &tile;
        }
        for (const auto& [section, tile] : last) {
            if (tile)
                cocoons_.push_back({tile->start, std::max(tile->end, tile->start + kCocoon), kRapid, false, section});
        }
    }

    bool isFree(bool isLeft, double start) const { return start >= free_[isLeft] - 1e-6; }

    void take(const TileEvent& tile) {
        for (const Note& cocoon : cocoons_) {
            if (tile.start == cocoon.start) {
                for (Note& before : notes_) before.end = std::min(before.end, cocoon.start - kAroundCocoon);
                notes_.push_back(cocoon);
                free_ = {cocoon.end + kAroundCocoon, cocoon.end + kAroundCocoon};
                return;
            }
            if (tile.start > cocoon.start - kAroundCocoon && tile.start < cocoon.end + kAroundCocoon) return;
        }
        const bool isFirst = std::exchange(section_, tile.section) != tile.section;
        const bool isStrong = tile.pair || tile.tile == Tile::Strong || tile.tile == Tile::AllStrong;
        Note note{tile.start, tile.end, kSingle, tile.lanes.front() < 2, tile.section};
        if ((isFirst || isStrong) && isFree(true, note.start) && isFree(false, note.start)) {
            note.kind = kDouble;
            note.end = note.start;
            free_ = {note.start + kApart, note.start + kApart};
        } else {
            if (!isFree(note.isLeft, note.start)) note.isLeft = !note.isLeft;
            if (!isFree(note.isLeft, note.start)) return;
            free_[note.isLeft] = note.isHeld() ? note.end + kAfterHold : note.start + kApart;
        }
        notes_.push_back(note);
    }

    void addHearts() {
        double next = kHearts;
        for (Note& note : notes_) {
            if (note.start < next || note.kind != kSingle || note.isHeld()) continue;
            note.kind = kHeart;
            next = note.start + kHearts;
        }
    }

    // From the second section on moths wind, another way in each; in the last one they come straight again.
    MidiTrack ways(const std::vector<TileEvent>& tiles) const {
        MidiTrack track("paths");
        const auto mark = [&](double time, int way) {
            const int tick = std::max(0, song_.tick(time - kEarly - 0.01));
            track.note(tick, tick + kGamePulses / 8, way, 100);
        };
        mark(0, kStraight);
        int section = tiles.front().section, count = 0;
        for (const TileEvent& tile : tiles) {
            if (std::exchange(section, tile.section) == tile.section) continue;
            mark(tile.start, tile.section == tiles.back().section ? kStraight : kWays[count++ % 3]);
        }
        return track;
    }

    const GameSong& song_;
    std::vector<Note> cocoons_, notes_;
    std::array<double, 2> free_{kFirst, kFirst};  // when a side may be used again; the left one is 1
    int section_ = -1;
};

MidiBytes writeVellotap(const GameSong& song) { return VellotapChart(song).write(); }
const bool added = addGame("vellotap", &writeVellotap);

// ---------------------------------------------------------------- the lesson
// Twelve steps over First Star: by turns the game shows a kind of note and the player repeats it.
MidiBytes writeLesson(const GameSong& song) {
    MidiTrack track("notes");
    const double beat = 60 / song.score.tempo;
    const auto secondsAt = [&](int bar, int at) { return kLeadIn + ((bar - 1) * 4 + at - 1) * beat; };
    const auto step = [&](int bar, int at) {
        const int tick = song.tick(secondsAt(bar, at));
        track.note(tick, tick + kGamePulses / 8, 60, kStep);
    };
    const auto noteAt = [&](double seconds, int number, int kind, int length) {
        const int tick = song.tick(seconds - kEarly);
        track.note(tick, tick + std::max(length, kGamePulses / 8), number, kind);
    };
    const auto note = [&](int bar, int at, int number, int kind = kSingle, int beats = 0) {
        noteAt(secondsAt(bar, at), number, kind, beats * kGamePulses);
    };
    step(1, 3), step(3, 1);
    step(5, 1), note(6, 1, kShownRight), note(6, 3, kShownRight);
    step(7, 1), note(8, 1, kRight), note(8, 3, kRight);
    step(9, 1), note(10, 1, kShownLeft), note(10, 3, kShownLeft);
    step(11, 1), note(12, 1, kLeft), note(12, 3, kLeft);
    step(13, 1), note(14, 1, kShownRight, kDouble);
    step(15, 1), note(16, 1, kRight, kDouble), note(16, 3, kRight, kDouble);
    step(17, 1), note(18, 1, kShownRight, kSingle, 2);
    step(19, 1), note(20, 1, kLeft, kSingle, 3), note(21, 1, kRight, kSingle, 3);
    step(22, 1), note(23, 1, kShownRight, kRapid, 2);
    step(24, 1), note(25, 1, kRight, kRapid, 4);
    // Then the player goes on with the melody, to its end.
    bool isLeft = false;
    for (const TileEvent& tile : song.tiles()) {
        if (tile.start < secondsAt(27, 1) - 0.01) continue;
        const bool isLong = tile.end - tile.start > kHeld, isLast = tile.tile == Tile::Strong;
        isLeft = !isLeft;
        noteAt(tile.start, isLeft ? kLeft : kRight, isLast ? kDouble : kSingle,
               isLong && !isLast ? song.tick(tile.end - tile.start) : 0);
    }
    return gameFile(song, {track});
}
const bool lessonAdded = addGame("vellotap-lesson", &writeLesson);

}  // namespace
}  // namespace songsmith

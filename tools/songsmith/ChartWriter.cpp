#include "ChartWriter.h"

#include <algorithm>
#include <cmath>
#include <set>

#include <fmt/format.h>

#include "MidiWriter.h"
#include "Tiles.h"

namespace songsmith {
namespace {

constexpr int kPulses = 480;  // a quarter
constexpr int kLanes = 96;    // note number of the left lane

// Velocities are the language in which a chart tells the game what a note is.
enum Code {
    kPlain = 60,
    kStrong = 20,
    kGroup = 70,
    kTrace = 89,
    kWavy = 90,
    kDown = 96,
    kLeft,
    kUp,
    kRight,
    kPair = 105,
    kDotted = 110,
    kChain = 127
};

constexpr int kMoodVelocities[] = {20, 57, 85, 110, 126};

class Writer {
public:
    Writer(const Score& score, const Chart& chart)
        : score_(score),
          microseconds_(static_cast<int>(std::lround(60e6 / score.tempo))),
          tile_(chart.tile * kPulses / kQuarter),
          main_(score.movingLine ? "main" : "main2") {}

    int tick(double seconds) const { return static_cast<int>(std::lround(seconds * 1e6 / microseconds_ * kPulses)); }

    // Half a pulse below the exact length: the game rounds up.
    double tileMilliseconds() const { return (tile_ - 0.5) * microseconds_ / kPulses / 1000; }

    void write(const TileEvent& event) {
        const int start = tick(event.start);
        const int tap = start + tile_ * kTapPercent / 100;
        const int end = event.held() ? std::max(tick(event.end), start + tile_ + 8) : tap;
        switch (event.tile) {
            case Tile::FlickDown: return lane(event, start, tap, kDown);
            case Tile::FlickLeft: return lane(event, start, tap, kLeft);
            case Tile::FlickUp: return lane(event, start, tap, kUp);
            case Tile::FlickRight: return lane(event, start, tap, kRight);
            case Tile::Strong: return lane(event, start, tap, kStrong);
            case Tile::AllStrong: return allLanes(start, tap, kGroup);
            case Tile::AllFlick: return allLanes(start, tap, kUp);
            case Tile::Spam: return allLanes(start, end, kGroup);
            case Tile::Slide: return chain(event, end, kChain, 24);
            case Tile::Trace: return chain(event, end, kTrace, 24);
            case Tile::Wavy: return chain(event, end, kWavy, 0);
            case Tile::Big: return repeated(event, kChain);
            case Tile::Dotted: return repeated(event, kDotted);
            default: break;
        }
        if (event.pair && score_.movingLine) return lane(event, start, end, kPair);  // the game adds the partner
        for (int at : event.lanes) main_.note(start, end, kLanes + at, kPlain);
    }

    ChartFile finish(const std::vector<TileEvent>& events) {
        ChartFile file;
        file.midi = midiFile(kPulses, microseconds_, score_.bar / kQuarter, {main_, moods(events)});
        file.tileMilliseconds = tileMilliseconds();
        for (const TileEvent& event : events) file.times.push_back(event.start);
        return file;
    }

private:
    void lane(const TileEvent& event, int start, int end, int code) {
        main_.note(start, end, kLanes + event.lanes[0], code);
    }
    void allLanes(int start, int end, int code) {
        for (int at = 0; at < 4; ++at) main_.note(start, end, kLanes + at, code);
    }

    // Each note of a chain reaches `overlap` into the next; that is how the game knows they belong together.
    void chain(const TileEvent& event, int end, int code, int overlap) {
        for (size_t i = 0; i < event.starts.size(); ++i) {
            const int start = tick(event.starts[i]);
            const bool last = i + 1 == event.starts.size();
            const int until = last ? std::max(end, start + tile_ + 8) : tick(event.starts[i + 1]) + overlap;
            if (until - start <= tile_) {
                throw ScoreError(
                    fmt::format("{}: a slur at {:.1f} s has notes shorter than a tile", score_.id, event.start));
            }
            main_.note(start, until, kLanes + event.lanes[i], code);
        }
    }

    // Short notes on one lane, end to start, become one tile that asks for as many taps.
    void repeated(const TileEvent& event, int code) {
        if (!score_.movingLine)
            throw ScoreError(score_.id + ": only charts with a moving line know big and dotted tiles");
        for (size_t i = 0; i < event.starts.size(); ++i) {
            const int start = tick(event.starts[i]);
            const int length = i + 1 < event.starts.size() ? tick(event.starts[i + 1]) - start : tile_ / 2;
            if (length > tile_ * 8 / 10) throw ScoreError(score_.id + ": repeated notes must be shorter than a tile");
            main_.note(start, start + length - 2, kLanes + event.lanes[0], code);
        }
    }

    MidiTrack moods(const std::vector<TileEvent>& events) const {
        MidiTrack track("relation");
        int mood = 0;
        for (size_t i = 1; i < events.size(); ++i) {
            const int next = score_.sections.at(score_.form[events[i].section]).mood;
            if (next == mood || tick(events[i].start) <= tick(events[0].start)) continue;
            mood = next;
            const int at = tick(events[i].start);
            track.note(at, at + kPulses / 2, 0, kMoodVelocities[mood]);
        }
        return track;
    }

    const Score& score_;
    const int microseconds_, tile_;
    MidiTrack main_;
};

}  // namespace

ChartFile writeChart(const Score& score, const Performance& performance, const Chart& chart) {
    const std::vector<TileEvent> events = layTiles(score, performance, chart);
    if (events.empty()) throw ScoreError(score.id + ": no section has tiles");
    Writer writer(score, chart);
    for (const TileEvent& event : events) writer.write(event);
    return writer.finish(events);
}

}  // namespace songsmith

#include "ChartWriter.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <string_view>

#include <fmt/format.h>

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

class Track {
public:
    explicit Track(std::string_view name) { meta(0, 3, name); }

    void meta(int tick, int kind, std::string_view data) {
        std::string bytes = {'\xFF', static_cast<char>(kind), static_cast<char>(data.size())};
        events_.push_back({tick, 0, bytes.append(data)});
    }
    void note(int on, int off, int number, int velocity) {
        events_.push_back({on, 2, {'\x90', static_cast<char>(number), static_cast<char>(velocity)}});
        events_.push_back({off, 1, {'\x80', static_cast<char>(number), '\0'}});
    }

    void appendTo(std::vector<std::uint8_t>& file) {
        std::ranges::stable_sort(events_, {}, [](const Event& e) { return std::pair(e.tick, e.rank); });
        std::string body;
        int now = 0;
        for (const Event& event : events_) {
            appendLength(body, event.tick - now);
            body += event.bytes;
            now = event.tick;
        }
        body.append({'\0', '\xFF', '\x2F', '\0'});
        const std::string_view head = "MTrk";
        file.insert(file.end(), head.begin(), head.end());
        for (int shift : {24, 16, 8, 0}) file.push_back(static_cast<std::uint8_t>(body.size() >> shift));
        file.insert(file.end(), body.begin(), body.end());
    }

private:
    struct Event {
        int tick, rank;  // at one tick keys come up before others go down
        std::string bytes;
    };

    static void appendLength(std::string& to, int value) {
        for (int shift = 21; shift > 0; shift -= 7) {
            if (value >> shift) to += static_cast<char>(0x80 | ((value >> shift) & 0x7F));
        }
        to += static_cast<char>(value & 0x7F);
    }

    std::vector<Event> events_;
};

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
        const int tap = start + tile_ * 7 / 10;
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
        Track conductor("conductor");
        const char tempo[] = {static_cast<char>(microseconds_ >> 16), static_cast<char>(microseconds_ >> 8),
                              static_cast<char>(microseconds_)};
        conductor.meta(0, 0x51, {tempo, 3});
        const char meter[] = {static_cast<char>(score_.bar / kQuarter), 2, 24, 8};
        conductor.meta(0, 0x58, {meter, 4});

        ChartFile file;
        file.midi = {'M', 'T', 'h', 'd', 0, 0, 0, 6, 0, 1, 0, 3, kPulses >> 8, kPulses & 0xFF};
        conductor.appendTo(file.midi);
        main_.appendTo(file.midi);
        moods(events).appendTo(file.midi);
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

    Track moods(const std::vector<TileEvent>& events) const {
        Track track("relation");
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
    Track main_;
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

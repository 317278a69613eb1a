// The fruit game plays along with the drums: each kind of drum is a fruit, and the big moments light the sky.
#include <cmath>
#include <map>
#include <optional>
#include <set>

#include "../Instrument.h"
#include "GameChart.h"

namespace songsmith {
namespace {

constexpr int kLength = kGamePulses / 8;  // the game takes notes in the order of their ends, so all are as long
constexpr double kSameDrum = 0.5;         // seconds, or one tap takes two fruits
constexpr double kApart = 0.25;
constexpr double kFirst = 0.2;
constexpr float kQuiet = 0.62f;  // level of a section with half the fruit

enum class Drum { Kick, Snare, Hand, Shaker, Cymbal, Last };
struct Kind {
    const char* track;
    int number;
};
constexpr Kind kKinds[] = {{"kick", 60}, {"snare", 61}, {"hihat", 62}, {"ride", 63}, {"crash", 64}, {"kick", 65}};
constexpr int kMarkers[] = {73, 71, 70};  // of the places A, B and C

struct Stroke {
    Drum drum;
    int place;  // 0 to 2: A, B, C
    Ticks at;
    double start;
    int section;
};

std::optional<Drum> drumOf(int pitch) {
    static const std::pair<std::set<int>, Drum> kinds[] = {
        {{35, 36, 41, 43, 45, 47, 48, 50}, Drum::Kick},  // with the toms
        {{37, 38, 39, 40}, Drum::Snare},
        {{54, 56, 58, 60, 61, 62, 63, 64, 65, 66, 75, 76, 77}, Drum::Hand},
        {{42, 44, 46, 51, 53, 59, 69, 70, 82}, Drum::Shaker},
        {{49, 52, 55, 57}, Drum::Cymbal}};
    for (const auto& [pitches, drum] : kinds) {
        if (pitches.contains(pitch)) return drum;
    }
    return {};
}

// Where the drums are silent for a whole section, the tambourine goes with the melody: nobody waits half a minute.
void joinTheMelody(const GameSong& song, std::vector<Stroke>& strokes) {
    std::set<int> sections;
    for (const Stroke& stroke : strokes) sections.insert(stroke.section);
    int count = 0;
    for (const TileEvent& tile : song.tiles()) {
        if (sections.contains(tile.section) || weightOfBeat(song, tile.at) < 2 || tile.start < kFirst) continue;
        strokes.push_back({Drum::Hand, count++ % 2 ? 2 : 0, tile.at, tile.start, tile.section});
    }
}

std::vector<Stroke> strokesOf(const GameSong& song) {
    std::vector<Stroke> strokes;
    int snares = 0;
    for (std::size_t part = 0; part < song.score.parts.size(); ++part) {
        if (!instrument(song.score.parts[part].instrument).drums) continue;
        for (const Sound& sound : song.performance.parts[part]) {
            const std::optional<Drum> drum = drumOf(sound.pitch);
            if (!drum || sound.start < kFirst) continue;
            const double beat = song.beat(sound.at);
            if (*drum == Drum::Shaker && beat == std::floor(beat)) continue;  // only between the beats
            constexpr int kPlaces[] = {1, 0, 0, 2, 1, 1};
            const int place = *drum == Drum::Snare ? (snares++ % 2 ? 2 : 0) : kPlaces[static_cast<int>(*drum)];
            strokes.push_back({*drum, place, sound.at, sound.start, sound.section});
        }
    }
    joinTheMelody(song, strokes);
    std::ranges::stable_sort(strokes, {}, &Stroke::start);
    return strokes;
}

// Beats 1 and 3 first, then 2 and 4, then the rest; cymbals before what sounds with them.
int orderOf(const GameSong& song, const Stroke& stroke) {
    const double beat = song.beat(stroke.at);
    const int order = beat != std::floor(beat) ? 2 : static_cast<int>(beat) % 2;
    return order * 2 + (stroke.drum != Drum::Cymbal);
}

bool fits(const Stroke& stroke, const std::vector<Stroke>& chosen) {
    return std::ranges::none_of(chosen, [&](const Stroke& other) {
        const double distance = std::abs(other.start - stroke.start);
        if (other.place == stroke.place) return distance < kSameDrum;
        const bool together = distance < 0.001 && other.place != 1 && stroke.place != 1;  // A with C
        return distance < kApart && !together;
    });
}

std::vector<Stroke> choose(const GameSong& song) {
    std::vector<Stroke> all = strokesOf(song);
    std::ranges::stable_sort(all, {}, [&](const Stroke& stroke) { return orderOf(song, stroke); });
    const Ticks span = 2 * song.score.bar;
    const double spanSeconds = 60.0 / song.score.tempo * span / kQuarter;
    std::map<Ticks, int> counts;  // by two bars
    std::vector<Stroke> chosen;
    for (const Stroke& stroke : all) {
        const Section& section = song.score.sections.at(song.score.form[static_cast<std::size_t>(stroke.section)]);
        const bool isQuiet = std::max(section.level.from, section.level.to) < kQuiet;
        const int most = std::max(1, static_cast<int>(song.mostASecond * spanSeconds * (isQuiet ? 0.5 : 1)));
        int& count = counts[stroke.at / span];
        if (count >= most || !fits(stroke, chosen)) continue;
        ++count;
        chosen.push_back(stroke);
    }
    std::ranges::sort(chosen, {}, [](const Stroke& stroke) { return std::pair(stroke.start, stroke.place); });
    if (!chosen.empty()) {
        chosen.back().drum = Drum::Last;
        chosen.back().place = 1;
    }
    return chosen;
}

// Fireworks at each cymbal and at each beat of the last section, and what lasts as long as a section.
void lightTheSky(const GameSong& song, const std::vector<Stroke>& chosen, MidiTrack& track) {
    constexpr int kHighest = 59, kLowest = 21, kLanterns = 20, kLighthouse = 19, kSea = 18;
    int next = kHighest;
    std::set<int> lit;
    const auto firework = [&](double seconds) {
        const int tick = song.tick(seconds);
        if (!lit.insert(tick).second) return;
        track.note(tick, tick + kLength, next, 100);
        next = next == kLowest ? kHighest : next - 1;
    };
    for (const Stroke& stroke : chosen) {
        if (stroke.drum == Drum::Cymbal) firework(stroke.start);
    }

    double seconds = kLeadIn;
    const double secondsPerTick = 60.0 / song.score.tempo / kQuarter;
    for (std::size_t i = 0; i < song.score.form.size(); ++i) {
        const std::string& name = song.score.form[i];
        const Ticks length = song.score.sections.at(name).harmony.length;
        const double end = seconds + length * secondsPerTick;
        const bool isLast = i + 1 == song.score.form.size();
        const int lasting = isLast                       ? kSea
                            : name.starts_with("breath") ? kLighthouse
                            : name.starts_with("answer") ? kLanterns
                                                         : 0;
        if (lasting) track.note(song.tick(seconds), song.tick(end) - kLength, lasting, 100);
        for (Ticks at = 0; isLast && at < length; at += kQuarter) firework(seconds + at * secondsPerTick);
        seconds = end;
    }
}

MidiBytes writeTamborel(const GameSong& song) {
    const std::vector<Stroke> chosen = choose(song);
    std::vector<double> times;
    MidiTrack position("position");
    std::vector<MidiTrack> tracks;
    for (const char* name : {"kick", "snare", "hihat", "ride", "crash"}) {
        MidiTrack track(name);
        for (const Stroke& stroke : chosen) {
            const Kind& kind = kKinds[static_cast<int>(stroke.drum)];
            const int tick = song.tick(stroke.start);
            if (std::string_view(kind.track) == name) track.note(tick, tick + kLength, kind.number, 100);
        }
        tracks.push_back(track);
    }
    for (const Stroke& stroke : chosen) {
        const int tick = song.tick(stroke.start);
        position.note(tick, tick + kLength, kMarkers[stroke.place], 100);
        times.push_back(stroke.start);
    }
    checkTimes(song, times, kFirst, 0);
    lightTheSky(song, chosen, position);
    tracks.insert(tracks.begin(), position);
    return gameFile(song, tracks);
}

const bool added = addGame("tamborel", &writeTamborel);

}  // namespace
}  // namespace songsmith

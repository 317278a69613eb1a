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
constexpr double kApart = 0.4;
constexpr double kFirst = 0.2;
constexpr int kLesson = 4;  // bars: the middle drum alone, and as many with left and right in turn
constexpr int kLeast = 4;   // fruits in two bars, where so many notes are heard

enum class Drum { Kick, Snare, Hand, Shaker, Cymbal, Last };
struct Kind {
    const char* track;
    int number;
};
constexpr Kind kKinds[] = {{"kick", 60}, {"snare", 61}, {"hihat", 62}, {"ride", 63}, {"crash", 64}, {"kick", 65}};
constexpr int kMarkers[] = {73, 71, 70};  // of the places A, B and C

struct Stroke {
    Drum drum;
    Ticks at;
    double start;
    int place = 1;  // 0 to 2: A, B, C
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

// All that can be played along with. Where the drums leave a beat free, a hand drum goes with the melody.
std::vector<Stroke> strokesOf(const GameSong& song) {
    std::vector<Stroke> strokes;
    for (std::size_t part = 0; part < song.score.parts.size(); ++part) {
        if (!instrument(song.score.parts[part].instrument).drums) continue;
        for (const Sound& sound : song.performance.parts[part]) {
            if (const std::optional<Drum> drum = drumOf(sound.pitch)) strokes.push_back({*drum, sound.at, sound.start});
        }
    }
    for (const TileEvent& tile : song.tiles()) strokes.push_back({Drum::Hand, tile.at, tile.start});
    std::erase_if(strokes, [](const Stroke& stroke) { return stroke.start < kFirst; });
    return strokes;
}

// Beats 1 and 3 first, then 2 and 4, then the rest; of what sounds together, the heaviest.
std::pair<int, int> orderOf(const GameSong& song, const Stroke& stroke) {
    constexpr int kLightness[] = {1, 2, 3, 3, 0, 0};  // by drum; the melody comes after them
    const double beat = song.beat(stroke.at);
    const int order = beat != std::floor(beat) ? 2 : static_cast<int>(beat) % 2;
    return {order, kLightness[static_cast<int>(stroke.drum)]};
}

// First the middle drum alone, then left and right in turn. From then on the middle one has the bass drum and the
// cymbals, though never twice in a row, and the sides have the rest.
void place(const GameSong& song, std::vector<Stroke>& chosen) {
    int turn = 0;
    bool wasMiddle = false;
    for (Stroke& stroke : chosen) {
        const int bar = stroke.at / song.score.bar;
        const bool isAlone = bar < kLesson;
        const bool isHand = stroke.drum == Drum::Hand || stroke.drum == Drum::Shaker;
        if (isAlone || (isHand && song.beat(stroke.at) == 0)) stroke.drum = Drum::Kick;
        if (!isAlone && bar < 2 * kLesson) stroke.drum = Drum::Hand;
        const bool isLow = stroke.drum == Drum::Kick || stroke.drum == Drum::Cymbal;
        wasMiddle = isLow && (isAlone || !wasMiddle);
        stroke.place = wasMiddle ? 1 : turn++ % 2 * 2;
    }
    chosen.back().drum = Drum::Last;
    chosen.back().place = 1;
}

std::vector<Stroke> choose(const GameSong& song) {
    std::vector<Stroke> all = strokesOf(song);
    std::ranges::stable_sort(all, {}, [&](const Stroke& stroke) { return orderOf(song, stroke); });
    const Ticks span = 2 * song.score.bar;
    const double most = song.mostASecond * 60 / song.score.tempo * span / kQuarter;
    std::map<Ticks, int> counts;  // by two bars
    std::vector<Stroke> chosen;
    for (const Stroke& stroke : all) {
        const double share = std::min(1.0, 0.5 + 0.75 * stroke.start / song.performance.end);  // the song gets denser
        const double apart = stroke.at < kLesson * song.score.bar ? kSameDrum : kApart;
        const auto isClose = [&](const Stroke& other) { return std::abs(other.start - stroke.start) < apart; };
        int& count = counts[stroke.at / span];
        if (count >= std::max(kLeast, static_cast<int>(most * share)) || std::ranges::any_of(chosen, isClose)) continue;
        ++count;
        chosen.push_back(stroke);
    }
    if (chosen.empty()) throw ScoreError(song.score.id + ": nothing can be played along with");
    std::ranges::sort(chosen, {}, &Stroke::start);
    place(song, chosen);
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

#include "Clashes.h"

#include <algorithm>
#include <cstdlib>

#include "Instrument.h"

namespace songsmith {
namespace {

constexpr double kPasses = 0.2;  // seconds
constexpr double kLongest = 8;   // of a held note

struct Held {
    const Sound* sound;
    size_t part;
};

// Of all parts that have a pitch, in time order.
std::vector<Held> heldNotes(const Score& score, const Performance& performance) {
    std::vector<Held> notes;
    for (size_t p = 0; p < score.parts.size(); ++p) {
        if (instrument(score.parts[p].instrument).drums) continue;
        for (const Sound& sound : performance.parts[p]) notes.push_back({&sound, p});
    }
    std::ranges::stable_sort(notes, {}, [](const Held& note) { return note.sound->start; });
    return notes;
}

// Finds the chord of the moment, and says which notes do not go together over it.
class Ear {
public:
    explicit Ear(const Score& score) : score_(score) {
        for (const std::string& name : score.form) {
            begins_.push_back(begins_.back() + score.sections.at(name).harmony.length);
        }
    }

    Ticks intoSection(const Sound& sound) const { return sound.at - begins_[sound.section]; }

    const Chord& chordAt(const Sound& sound) const {
        return score_.sections.at(score_.form[sound.section]).harmony.at(intoSection(sound));
    }

    static bool isInChord(const Chord& chord, int pitch) {
        const int tone = ((pitch - chord.root) % 12 + 12) % 12;
        return pitch % 12 == chord.bass || std::ranges::any_of(chord.tones, [&](int t) { return t % 12 == tone; });
    }

    bool clash(const Sound& one, const Sound& other) const {
        const int interval = std::abs(one.pitch - other.pitch);
        if (interval % 12 != 1 && interval != 11) return false;
        const Sound& later = one.start < other.start ? other : one;
        if (std::min(one.end, other.end) - later.start < kPasses) return false;
        const Chord& chord = chordAt(later);
        return !isInChord(chord, one.pitch) || !isInChord(chord, other.pitch);
    }

private:
    const Score& score_;
    std::vector<Ticks> begins_{0};
};

}  // namespace

std::vector<Clash> findClashes(const Score& score, const Performance& performance) {
    const Ear ear(score);
    const std::vector<Held> notes = heldNotes(score, performance);
    std::vector<Clash> clashes;
    double counted = 0;  // until where
    for (size_t i = 0; i < notes.size(); ++i) {
        const Sound& now = *notes[i].sound;
        for (size_t j = i; j-- > 0 && now.start - notes[j].sound->start < kLongest;) {
            const Sound& before = *notes[j].sound;
            const double end = std::min(now.end, before.end);
            if (end <= counted || notes[i].part == notes[j].part || !ear.clash(before, now)) continue;
            clashes.push_back({now.section,
                               ear.intoSection(now) / score.bar + 1,
                               {notes[j].part, notes[i].part},
                               {before.pitch, now.pitch},
                               end - std::max(counted, now.start)});
            counted = end;
        }
    }
    return clashes;
}

void makeRoomForMelodies(const Score& score, Performance& performance) {
    constexpr int kBass = 40;
    const Ear ear(score);
    const Performance before = performance;
    std::vector<Held> melodies = heldNotes(score, before);
    std::erase_if(melodies, [](const Held& note) { return note.sound->chord; });
    const auto clashes = [&](const Sound& tone) {
        auto note = std::ranges::lower_bound(melodies, tone.start - kLongest, {},
                                             [](const Held& held) { return held.sound->start; });
        for (; note != melodies.end() && note->sound->start < tone.end; ++note) {
            if (ear.clash(*note->sound, tone)) return true;
        }
        return false;
    };
    const auto replace = [&](Sound& tone) {
        const Chord& chord = ear.chordAt(tone);
        Sound other = tone;
        for (const int step : {-1, 1, -2, 2, -3, 3, -4, 4, -5, 5}) {
            other.pitch = tone.pitch + step;
            if (!Ear::isInChord(chord, other.pitch) || clashes(other)) continue;
            tone.pitch = other.pitch;
            return;
        }
    };
    for (size_t p = 0; p < score.parts.size(); ++p) {
        const Instrument& with = instrument(score.parts[p].instrument);
        if (with.drums || with.low < kBass) continue;
        std::vector<Sound>& sounds = performance.parts[p];
        for (size_t i = 0; i < sounds.size(); ++i) {
            const std::vector<std::string>& tiles = score.sections.at(score.form[sounds[i].section]).tiles;
            const bool isTapped = std::ranges::find(tiles, score.parts[p].name) != tiles.end();
            if (!sounds[i].chord || isTapped || !clashes(sounds[i])) continue;
            const bool isAlone = (i == 0 || sounds[i - 1].at != sounds[i].at) &&
                                 (i + 1 == sounds.size() || sounds[i + 1].at != sounds[i].at);
            if (isAlone) replace(sounds[i]);
            else sounds.erase(sounds.begin() + static_cast<std::ptrdiff_t>(i--));
        }
    }
}

}  // namespace songsmith

#include "Performance.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "Clashes.h"
#include "Instrument.h"

namespace songsmith {
namespace {

// Score time to seconds, over sections that keep a tempo or glide to another.
class Clock {
public:
    explicit Clock(const Score& score) : swing_(score.swing) {
        Ramp tempo{score.tempo, score.tempo};
        Ticks start = 0;
        double seconds = 0;
        for (const std::string& name : score.form) {
            const Section& section = score.sections.at(name);
            tempo = section.tempo.value_or(Ramp{tempo.to, tempo.to});
            spans_.push_back({start, section.harmony.length, tempo, seconds});
            seconds += within(spans_.back(), section.harmony.length);
            start += section.harmony.length;
        }
    }

    double seconds(Ticks time) const {
        const auto next = std::ranges::upper_bound(spans_, time, {}, &Span::start);
        const Span& span = next == spans_.begin() ? *next : *std::prev(next);
        return span.seconds + within(span, swung(time) - span.start);
    }

private:
    struct Span {
        Ticks start, length;
        Ramp tempo;
        double seconds;
    };

    double swung(Ticks time) const {
        const double beat = std::floor(static_cast<double>(time) / kQuarter);
        const double part = static_cast<double>(time) / kQuarter - beat;
        const double moved = part < 0.5 ? part * 2 * swing_ : swing_ + (part - 0.5) * 2 * (1 - swing_);
        return (beat + moved) * kQuarter;
    }

    static double within(const Span& span, double ticks) {
        const double beats = ticks / kQuarter, slope = (span.tempo.to - span.tempo.from) * kQuarter / span.length;
        if (std::abs(slope) < 1e-6 || ticks < 0) return beats * 60 / span.tempo.from;
        return 60 / slope * std::log1p(slope * beats / span.tempo.from);
    }

    std::vector<Span> spans_;
    double swing_;
};

// Notes of one part in one section, with times counted from its start.
class Player {
public:
    Player(const Score& score, const Part& part, const Section& section)
        : score_(score), harmony_(section.harmony), low_(instrument(part.instrument).low + 12 * part.octave) {
        const auto line = section.lines.find(part.name);
        if (line == section.lines.end() || line->second.plays.empty()) return;
        while (now_ < harmony_.length) {
            for (const Play& play : line->second.plays) {
                for (int i = 0; i < play.times && now_ < harmony_.length; ++i) {
                    const size_t first = notes.size();
                    this->play(play);
                    for (size_t n = first; n < notes.size(); ++n) notes[n].pitch += play.transpose;
                }
            }
        }
        std::erase_if(notes, [&](const Note& note) { return note.start >= harmony_.length; });
    }
    std::vector<Note> notes;

private:
    void play(const Play& play) {
        if (play.what == ".") {
            now_ += score_.bar;
        } else if (play.what == "held" || play.what == "roots") {
            hold(play.what == "roots");
        } else if (const auto tune = score_.tunes.find(play.what); tune != score_.tunes.end()) {
            copy(tune->second.notes, tune->second.length);
        } else if (const auto beat = score_.beats.find(play.what); beat != score_.beats.end()) {
            copy(beat->second.hits, beat->second.length);
        } else {
            figure(score_.patterns.at(play.what));
        }
    }

    void copy(const std::vector<Note>& from, Ticks length) {
        for (Note note : from) {
            note.start += now_;
            if (note.slur) note.slur += 1000 * (1 + now_ / score_.bar);
            notes.push_back(note);
        }
        now_ += length;
    }

    void hold(bool rootsOnly) {
        const Ticks until = harmony_.length;
        for (size_t i = 0; i < harmony_.changes.size(); ++i) {
            const auto& [start, chord] = harmony_.changes[i];
            if (start < now_) continue;
            const Ticks length = (i + 1 < harmony_.changes.size() ? harmony_.changes[i + 1].start : until) - start;
            add(start, length, chord, rootsOnly ? "1" : "x", 0, 0.98f);
        }
        now_ = until;
    }

    void figure(const Pattern& pattern) {
        constexpr Ticks kEarly = kQuarter / 2;  // what is struck so shortly before a chord belongs to it already
        for (const Pattern::Step& step : pattern.steps) {
            const Ticks end = std::min(now_ + step.start + step.length, harmony_.length);
            for (Ticks start = now_ + step.start; start < end;) {
                Ticks change = harmony_.changeAfter(start);
                const Chord& chord = harmony_.at(change < end && change - start <= kEarly ? change : start);
                if (change < end && change - start <= kEarly) change = harmony_.changeAfter(change);
                const Ticks until = std::min(end, change);
                add(start, until - start, chord, step.figures, step.accent, pattern.sounding);
                start = until;
            }
        }
        now_ += pattern.length;
    }

    void add(Ticks start, Ticks length, const Chord& chord, const std::string& figures, float accent, float sounding) {
        const auto note = [&](int pitch) {
            notes.push_back({start, length, pitch, accent, sounding});
            notes.back().chord = true;
            notes.back().pedal = sounding > 0.9f;
        };
        if (figures == "x") {
            for (int pitch : chord.close(low_)) note(pitch);
            return;
        }
        const bool bass = low_ < 40;
        for (size_t i = 0; i < figures.size(); ++i) {
            const int root = bass && figures[i] == '1' ? chord.bass : chord.root;
            note(low_ + ((root - low_) % 12 + 12) % 12 + chord.figure(figures[i]));
        }
    }

    const Score& score_;
    const Harmony& harmony_;
    const int low_;
    Ticks now_ = 0;
};

// The same song always gets the same life.
class Chance {
public:
    float next() {  // -1 .. 1
        state_ = state_ * 1664525u + 1013904223u;
        return static_cast<float>(state_ >> 8) / 8388608.f - 1;
    }

private:
    unsigned state_ = 20261226;
};

float metricAccent(Ticks time, Ticks bar) {
    if (time % bar == 0) return 0.05f;
    if (time % kQuarter == 0) return 0.01f;
    return time % (kQuarter / 2) == 0 ? -0.03f : -0.05f;
}

}  // namespace

Performance perform(const Score& score) {
    const Clock clock(score);
    Performance performance;
    Chance chance;
    double first = 1e9;
    for (const Part& part : score.parts) {
        std::vector<Sound>& sounds = performance.parts.emplace_back();
        const bool drums = instrument(part.instrument).drums;
        Ticks start = 0;
        for (size_t s = 0; s < score.form.size(); ++s) {
            const Section& section = score.sections.at(score.form[s]);
            const auto line = section.lines.find(part.name);
            for (const Note& note : Player(score, part, section).notes) {
                Sound sound{start + note.start, 0, 0, note.pitch, 0, note.tile, note.slur, static_cast<int>(s)};
                if (note.slur) sound.slur += 100000 * static_cast<int>(s + 1);
                sound.chord = note.chord;
                sound.pedal = note.pedal;
                sound.start = clock.seconds(sound.at);
                sound.end =
                    clock.seconds(sound.at + static_cast<Ticks>(static_cast<float>(note.length) * note.sounding));
                const float along = static_cast<float>(note.start) / static_cast<float>(section.harmony.length);
                const float contour = drums ? 0 : 0.003f * static_cast<float>(std::clamp(note.pitch, 40, 90) - 66);
                const float force = std::lerp(section.level.from, section.level.to, along) + line->second.level +
                                    note.accent + metricAccent(note.start, score.bar) + contour + 0.03f * chance.next();
                sound.velocity = std::clamp(static_cast<int>(127 * force), 12, 127);
                sounds.push_back(sound);
                first = std::min(first, sound.start);
            }
            start += section.harmony.length;
        }
        std::ranges::stable_sort(sounds, {}, &Sound::start);
    }
    Ticks start = 0;
    for (const std::string& name : score.form) {
        const Harmony& harmony = score.sections.at(name).harmony;
        performance.sections.push_back(clock.seconds(start) + kLeadIn - first);
        for (const Harmony::Change& change : harmony.changes) {
            performance.changes.push_back(clock.seconds(start + change.start) + kLeadIn - first);
        }
        start += harmony.length;
    }
    for (std::vector<Sound>& sounds : performance.parts) {
        for (Sound& sound : sounds) {
            sound.start += kLeadIn - first;
            sound.end += kLeadIn - first;
            performance.end = std::max(performance.end, sound.end);
            performance.lastStart = std::max(performance.lastStart, sound.start);
        }
    }
    makeRoomForMelodies(score, performance);
    return performance;
}

}  // namespace songsmith

#include "Voices.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>
#include <random>

#include "songsmith/Orchestra.h"

namespace soundsmith {
namespace {

constexpr double kTurn = 2 * std::numbers::pi;

struct Partial {
    double ratio, decibels;
    double ring;  // as a part of the whole
};

// A struck or swelling body: what it vibrates in, and how sharply it begins.
struct Body {
    std::vector<Partial> partials;
    double attack = 0.0015;  // seconds
    double detune = 3;       // cents between left and right: the shimmer
    bool swells = false;     // comes and goes instead of being struck
};

std::vector<Partial> harmonics(int count, double decibelsAnOctave, double ringFalls) {
    std::vector<Partial> all;
    for (int n = 1; n <= count; ++n)
        all.push_back({double(n), -decibelsAnOctave * std::log2(n), std::pow(n, -ringFalls)});
    return all;
}

const std::map<std::string, Body>& bodies() {
    static const std::map<std::string, Body> all{
        // the rim of a glass, touched with a fingernail
        {"glass", {{{1, 0, 1}, {2, -20, 0.6}, {2.76, -15, 0.3}, {5.4, -20, 0.14}, {8.93, -27, 0.06}}}},
        // fuller, like a celesta
        {"bell", {{{1, 0, 1}, {2, -8, 0.7}, {3, -15, 0.5}, {4.2, -17, 0.35}, {5.4, -22, 0.25}, {6.8, -26, 0.15}}}},
        // warm and round, hardly struck at all
        {"bead", {{{1, 0, 1}, {2, -22, 0.5}, {3, -24, 0.4}}, 0.004, 2}},
        // a lit tube: bright at once, then soft
        {"neon", {harmonics(16, 7, 0.8), 0.002, 9}},
        {"pad", {harmonics(10, 8, 0), 0, 12, true}},
        // for what falls, rises or thumps
        {"drop", {{{1, 0, 1}}, 0.002, 0}},
    };
    return all;
}

void grow(Audio& audio, double seconds) {
    const auto size = 2 * static_cast<size_t>(std::ceil(seconds * kRate));
    if (audio.size() < size) audio.resize(size);
}

// Up to its peak and down again, both like half a wave.
double swell(double part, double peak) {
    const double t = part < peak ? part / peak : 1 - (part - peak) / (1 - peak);
    return 0.5 - 0.5 * std::cos(std::numbers::pi * std::clamp(t, 0.0, 1.0));
}

void playBody(const Body& body, const Stroke& stroke, Audio& into) {
    const auto begin = static_cast<size_t>(stroke.at * kRate), frames = static_cast<size_t>(stroke.ring * kRate);
    for (int side = 0; side < 2; ++side) {
        const double bend = std::exp2((side ? 0.5 : -0.5) * body.detune / 1200);
        const double gain = stroke.gain * std::sqrt(0.5 * (1 + (side ? stroke.pan : -stroke.pan)));
        for (const Partial& partial : body.partials) {
            const double loud = gain * std::pow(10, partial.decibels / 20);
            double phase = side * 0.13 * partial.ratio;
            for (size_t i = 0; i < frames; ++i) {
                const double part = double(i) / frames, seconds = double(i) / kRate;
                const double glide = stroke.from * std::pow(stroke.to / stroke.from, std::sqrt(part));
                const double hertz = glide * partial.ratio * bend;
                if (hertz > 18000) break;
                phase += hertz / kRate;
                const double envelope = body.swells ? swell(part, stroke.peak)
                                                    : std::min(1.0, seconds / body.attack) *
                                                          std::exp(-6.9 * part / partial.ring) * (1 - part);
                into[2 * (begin + i) + side] += float(loud * envelope * std::sin(kTurn * phase));
            }
        }
    }
}

// What a band lets through of noise, as loud wherever the band is.
class Breath {
public:
    double next(double noise, double hertz) {
        const double tune = 2 * std::sin(std::numbers::pi * std::min(hertz, kRate / 7.0) / kRate);
        for (Band& band : bands_) {
            band.low += tune * band.middle;
            band.middle += tune * (noise - band.low - kWidth * band.middle);
            noise = kWidth * band.middle;
        }
        return noise * std::sqrt(3000 / hertz);
    }

private:
    static constexpr double kWidth = 0.5;
    struct Band {
        double low = 0, middle = 0;
    } bands_[3];
};

void playAir(const Stroke& stroke, bool struck, Audio& into) {
    const auto begin = static_cast<size_t>(stroke.at * kRate), frames = static_cast<size_t>(stroke.ring * kRate);
    std::minstd_rand chance(unsigned(begin + 1));
    std::uniform_real_distribution<double> noise(-1, 1);
    for (int side = 0; side < 2; ++side) {
        const double gain = stroke.gain * std::sqrt(0.5 * (1 + (side ? stroke.pan : -stroke.pan)));
        Breath breath;
        for (size_t i = 0; i < frames; ++i) {
            const double part = double(i) / frames;
            const double hertz = stroke.from * std::pow(stroke.to / stroke.from, part);
            const double envelope = struck ? std::min(1.0, i / (0.001 * kRate)) * std::exp(-6.9 * part) * (1 - part)
                                           : swell(part, stroke.peak);
            into[2 * (begin + i) + side] += float(gain * envelope * breath.next(noise(chance), hertz));
        }
    }
}

const songsmith::Instrument* instrumentOf(const std::string& name) {
    try {
        return &songsmith::instrument(name);
    } catch (const std::invalid_argument&) { return nullptr; }
}

// An instrument of the songs. Drums take their pitch for the key they lie on: C2 is the bass drum.
void playInstrument(const songsmith::Instrument& instrument, const Stroke& stroke, Audio& into) {
    static songsmith::Orchestra orchestra(SOUND_FONT);
    constexpr double kLead = 0.05;  // a key goes down before it is heard
    const int key = static_cast<int>(std::lround(69 + 12 * std::log2(stroke.from / 440)));
    const songsmith::Sound sound{.start = kLead, .end = kLead + stroke.ring, .pitch = key, .velocity = 100};
    const Audio played = orchestra.play(instrument, {&sound, 1}, kLead + stroke.ring);
    const auto begin = static_cast<size_t>(stroke.at * kRate), lead = static_cast<size_t>(kLead * kRate);
    const size_t frames = played.size() / 2 - lead;
    for (size_t i = 0; i < frames; ++i) {
        const double fade = std::min(1.0, double(frames - i) / (0.02 * kRate));
        for (int side = 0; side < 2; ++side) {
            const double gain = stroke.gain * std::sqrt(0.5 * (1 + (side ? stroke.pan : -stroke.pan)));
            into[2 * (begin + i) + side] += float(gain * fade * played[2 * (lead + i) + side]);
        }
    }
}

}  // namespace

bool isVoice(const std::string& name) {
    return name == "air" || name == "spark" || bodies().contains(name) || instrumentOf(name);
}

void play(const Stroke& stroke, Audio& into) {
    grow(into, stroke.at + stroke.ring + 0.01);
    if (stroke.voice == "air") playAir(stroke, false, into);
    else if (stroke.voice == "spark") playAir(stroke, true, into);
    else if (const auto* instrument = instrumentOf(stroke.voice)) playInstrument(*instrument, stroke, into);
    else playBody(bodies().at(stroke.voice), stroke, into);
}

}  // namespace soundsmith

#include "Tone.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <span>
#include <vector>

#include "Biquad.h"

namespace songsmith {
namespace {

double turn(double frequency) { return 2 * std::numbers::pi * frequency / kRate; }

Biquad octaveAround(double frequency) {
    const double w = turn(frequency), alpha = std::sin(w) * std::sinh(std::numbers::ln2 / 2 * w / std::sin(w));
    const double a0 = 1 + alpha;
    return {alpha / a0, 0, -alpha / a0, -2 * std::cos(w) / a0, (1 - alpha) / a0};
}

Biquad bell(double frequency, double decibels) {
    const double w = turn(frequency), alpha = std::sin(w) / 2, gain = std::pow(10, decibels / 40);
    const double a0 = 1 + alpha / gain, middle = -2 * std::cos(w) / a0;
    return {(1 + alpha * gain) / a0, middle, (1 - alpha * gain) / a0, middle, (1 - alpha / gain) / a0};
}

Biquad highpass(double frequency) {
    const double w = turn(frequency), alpha = std::sin(w) / std::numbers::sqrt2, a0 = 1 + alpha;
    const double b = (1 + std::cos(w)) / 2 / a0;
    return {b, -2 * b, b, -2 * std::cos(w) / a0, (1 - alpha) / a0};
}

Biquad lowpass(double frequency) {
    const double w = turn(frequency), alpha = std::sin(w) / std::numbers::sqrt2, a0 = 1 + alpha;
    const double b = (1 - std::cos(w)) / 2 / a0;
    return {b, 2 * b, b, -2 * std::cos(w) / a0, (1 - alpha) / a0};
}

// Octaves, and how loud each is in popular recordings, in dB against that of 1 kHz.
constexpr std::array kOctaves = {63., 125., 250., 500., 1000., 2000., 4000., 8000.};
constexpr std::array kKnown = {5., 5.5, 3.5, 1.5, 0., -2., -4.5, -9.};

std::array<double, 8> octavesOf(const Audio& audio) {
    std::array<double, 8> levels{};
    for (size_t o = 0; o < levels.size(); ++o) {
        std::array filters = {octaveAround(kOctaves[o]), octaveAround(kOctaves[o]), octaveAround(kOctaves[o])};
        double power = 1e-9;
        for (size_t i = 0; i < audio.size(); i += 2) {
            double sample = audio[i] + audio[i + 1];
            for (Biquad& filter : filters) sample = filter.next(sample);
            power += sample * sample;
        }
        levels[o] = 10 * std::log10(power);
    }
    return levels;
}

// One filter after the other, in one pass: while one waits for its last result, the next ones work.
void run(Audio& audio, std::span<const Biquad> filters) {
    std::vector<StereoBiquad> chain(filters.begin(), filters.end());
    for (size_t i = 0; i < audio.size(); i += 2) {
        float left = audio[i], right = audio[i + 1];
        for (StereoBiquad& filter : chain) {
            const StereoBiquad::Pair out = filter.next({left, right});
            left = static_cast<float>(out[0]);
            right = static_cast<float>(out[1]);
        }
        audio[i] = left;
        audio[i + 1] = right;
    }
}

}  // namespace

void addOvertones(Audio& bass) {
    constexpr float kDrive = 6, kShare = 0.45f;
    const auto loud = static_cast<float>(peak(bass)) + 1e-6f;
    Audio rough(bass.size());
    for (size_t i = 0; i < bass.size(); ++i) rough[i] = loud * std::tanh(kDrive * bass[i] / loud);
    run(rough, std::array{highpass(220), highpass(220), lowpass(1800)});
    for (size_t i = 0; i < bass.size(); ++i) bass[i] += kShare * rough[i];
}

void balanceTone(Audio& audio) {
    constexpr double kShare = 0.4, kMost = 3;  // each time: a lullaby need not become a dance
    run(audio, std::array{highpass(36)});
    for (int time = 0; time < 3; ++time) {  // neighbouring octaves touch, so it goes there by steps
        const std::array<double, 8> levels = octavesOf(audio);
        double offset = 0;
        for (size_t o = 0; o < levels.size(); ++o) offset += (levels[o] - kKnown[o]) / levels.size();
        std::array<Biquad, kOctaves.size()> bells;
        for (size_t o = 0; o < levels.size(); ++o) {
            bells[o] = bell(kOctaves[o], std::clamp(kShare * (kKnown[o] + offset - levels[o]), -kMost, kMost));
        }
        run(audio, bells);
    }
    std::array narrow = {highpass(140), highpass(140)};
    for (size_t i = 0; i < audio.size(); i += 2) {
        const float middle = (audio[i] + audio[i + 1]) / 2;
        const auto side = static_cast<float>(narrow[1].next(narrow[0].next((audio[i] - audio[i + 1]) / 2)));
        audio[i] = middle + side;
        audio[i + 1] = middle - side;
    }
}

}  // namespace songsmith

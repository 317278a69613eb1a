#include "Synthesizer.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

namespace songsmith {
namespace {

constexpr float kTurn = 2 * std::numbers::pi_v<float>;

// Rounds the corner that a jump would leave between two samples, which is what rings in cheap synthesisers.
float smoothStep(float phase, float step) {
    if (phase < step) {
        const float t = phase / step;
        return t + t - t * t - 1;
    }
    if (phase > 1 - step) {
        const float t = (phase - 1) / step;
        return t * t + t + t + 1;
    }
    return 0;
}

float wave(const Patch& patch, float phase, float step) {
    switch (patch.wave) {
        case Patch::Wave::Saw: return 2 * phase - 1 - smoothStep(phase, step);
        case Patch::Wave::Triangle: return 4 * std::abs(phase - 0.5f) - 1;
        case Patch::Wave::Sine: return std::sin(kTurn * phase);
        case Patch::Wave::Pulse: {
            const float other = phase + 1 - patch.pulse;
            return (phase < patch.pulse ? 1.f : -1.f) + smoothStep(phase, step) -
                   smoothStep(other - std::floor(other), step);
        }
    }
    return 0;
}

struct Envelope {
    const Patch& patch;
    float held;  // seconds until the key is released

    float at(float time) const {
        const float now = down(std::min(time, held));
        return time <= held ? now : now * std::exp(-5 * (time - held) / patch.release);
    }

private:
    float down(float time) const {
        if (time < patch.attack) return time / patch.attack;
        return patch.sustain + (1 - patch.sustain) * std::exp(-4 * (time - patch.attack) / patch.decay);
    }
};

// A two-pole low-pass that stays stable while its cutoff moves.
struct LowPass {
    float low = 0, band = 0;
    float next(float in, float cutoff, float rate) {
        const float g = std::tan(std::numbers::pi_v<float> * std::min(cutoff, rate * 0.45f) / rate);
        constexpr float kDamping = 1.2f;
        const float high = (in - (kDamping + g) * band - low) / (1 + g * (kDamping + g));
        const float middle = g * high + band;
        const float out = g * middle + low;
        band = g * high + middle;
        low = g * middle + out;
        return out;
    }
};

void play(const Patch& patch, const Sound& sound, std::span<float> mix, int rate) {
    const Envelope envelope{patch, static_cast<float>(sound.end - sound.start)};
    const float pitch = 440 * std::exp2((static_cast<float>(sound.pitch) - 69) / 12);
    const float loud = std::pow(static_cast<float>(sound.velocity) / 127, 1.6f) / std::sqrt(patch.voices);
    const auto begin = static_cast<size_t>(sound.start * rate);
    const auto length = static_cast<size_t>((envelope.held + 1.3f * patch.release) * static_cast<float>(rate));

    std::vector<float> phases(patch.voices), steps(patch.voices);
    for (int v = 0; v < patch.voices; ++v) {
        const float place = patch.voices > 1 ? static_cast<float>(v) / static_cast<float>(patch.voices - 1) - 0.5f : 0;
        steps[v] = pitch * std::exp2(place * patch.detune / 1200) / static_cast<float>(rate);
        phases[v] = std::fmod(0.37f * static_cast<float>(v), 1.f);
    }
    float under = 0, cutoff = patch.cutoff, bend = 1;
    LowPass left, right;
    for (size_t i = 0; i < length && 2 * (begin + i) + 1 < mix.size(); ++i) {
        const float time = static_cast<float>(i) / static_cast<float>(rate);
        if (i % 16 == 0) {
            cutoff = patch.cutoff * std::exp2(patch.sweep * std::exp(-3 * time / patch.sweepTime));
            bend = 1 + 0.00058f * patch.vibrato * std::min(time * 2, 1.f) * std::sin(kTurn * 5.5f * time);
        }
        float l = 0, r = 0;
        for (int v = 0; v < patch.voices; ++v) {
            const float sample = wave(patch, phases[v], steps[v]);
            phases[v] += steps[v] * bend;
            phases[v] -= std::floor(phases[v]);
            const float side = patch.voices > 1 ? 0.35f * (v % 2 ? 1.f : -1.f) : 0;
            l += sample * (1 - side);
            r += sample * (1 + side);
        }
        const float deep = patch.sub * std::sin(kTurn * under);
        under += 0.5f * pitch / static_cast<float>(rate);
        under -= std::floor(under);
        const float level = loud * envelope.at(time);
        mix[2 * (begin + i)] += level * (left.next(l, cutoff, static_cast<float>(rate)) + deep);
        mix[2 * (begin + i) + 1] += level * (right.next(r, cutoff, static_cast<float>(rate)) + deep);
    }
}

}  // namespace

void synthesize(const Patch& patch, std::span<const Sound> sounds, std::span<float> mix, int rate) {
    for (const Sound& sound : sounds) play(patch, sound, mix, rate);
}

}  // namespace songsmith

#pragma once

#include <span>

#include "Performance.h"

namespace songsmith {

// One voice: a few detuned oscillators, a low-pass with its own envelope, an amplitude envelope.
struct Patch {
    enum class Wave { Saw, Pulse, Triangle, Sine };
    Wave wave = Wave::Saw;
    int voices = 1;      // detuned copies, spread over the stereo field
    float detune = 0;    // cents between the outermost copies
    float pulse = 0.5f;  // width of the pulse
    float sub = 0;       // a sine an octave below
    float attack = 0.003f, decay = 0.2f, sustain = 0.7f, release = 0.1f;
    float cutoff = 18000;  // Hz, open when the note rests
    float sweep = 0;       // octaves that the filter opens at the start
    float sweepTime = 0.2f;
    float vibrato = 0;  // cents
};

namespace patches {
using enum Patch::Wave;
inline constexpr Patch kSawLead{.wave = Saw,
                                .voices = 3,
                                .detune = 14,
                                .decay = 0.4f,
                                .sustain = 0.6f,
                                .release = 0.12f,
                                .cutoff = 3200,
                                .sweep = 1.5f,
                                .vibrato = 8};
inline constexpr Patch kSoftLead{.wave = Triangle,
                                 .voices = 2,
                                 .detune = 8,
                                 .sub = 0.2f,
                                 .attack = 0.004f,
                                 .decay = 0.5f,
                                 .sustain = 0.7f,
                                 .release = 0.2f,
                                 .cutoff = 5000,
                                 .vibrato = 12};
inline constexpr Patch kSupersaw{.wave = Saw,
                                 .voices = 7,
                                 .detune = 34,
                                 .attack = 0.004f,
                                 .decay = 0.5f,
                                 .sustain = 0.7f,
                                 .release = 0.18f,
                                 .cutoff = 6500,
                                 .sweep = 0.8f};
inline constexpr Patch kPluck{.wave = Saw,
                              .voices = 2,
                              .detune = 10,
                              .decay = 0.28f,
                              .sustain = 0,
                              .release = 0.2f,
                              .cutoff = 900,
                              .sweep = 3.2f,
                              .sweepTime = 0.09f};
inline constexpr Patch kWarmPad{.wave = Saw,
                                .voices = 5,
                                .detune = 22,
                                .attack = 0.25f,
                                .decay = 1,
                                .sustain = 0.8f,
                                .release = 0.7f,
                                .cutoff = 1400};
inline constexpr Patch kSubBass{
    .wave = Triangle, .sub = 0.5f, .decay = 0.5f, .sustain = 0.8f, .release = 0.06f, .cutoff = 700};
inline constexpr Patch kSawBass{.wave = Saw,
                                .voices = 2,
                                .detune = 9,
                                .sub = 0.5f,
                                .decay = 0.25f,
                                .sustain = 0.5f,
                                .release = 0.06f,
                                .cutoff = 500,
                                .sweep = 2.6f,
                                .sweepTime = 0.12f};
inline constexpr Patch kReese{.wave = Saw,
                              .voices = 3,
                              .detune = 42,
                              .sub = 0.6f,
                              .decay = 0.5f,
                              .sustain = 0.9f,
                              .release = 0.08f,
                              .cutoff = 750,
                              .sweep = 0.8f,
                              .sweepTime = 0.4f};
inline constexpr Patch kChipLead{.wave = Pulse,
                                 .pulse = 0.25f,
                                 .attack = 0.001f,
                                 .decay = 0.15f,
                                 .sustain = 0.65f,
                                 .release = 0.03f,
                                 .cutoff = 12000,
                                 .vibrato = 10};
inline constexpr Patch kChipPulse{
    .wave = Pulse, .pulse = 0.5f, .attack = 0.001f, .decay = 0.12f, .sustain = 0.45f, .release = 0.03f, .cutoff = 9000};
inline constexpr Patch kChipBass{
    .wave = Triangle, .attack = 0.001f, .decay = 0.2f, .sustain = 0.9f, .release = 0.02f, .cutoff = 9000};
}  // namespace patches

// Adds the sounds to `mix`, interleaved stereo.
void synthesize(const Patch& patch, std::span<const Sound> sounds, std::span<float> mix, int rate);

}  // namespace songsmith

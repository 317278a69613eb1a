#pragma once
#include <limits>

#include "engine/sound/Samples.h"

namespace engine {

class Stretcher;

// What the mixer makes in a second. Songs have the same, so at their own speed they are handed on as they are.
inline constexpr int kSoundRate = 44100;

// One unbroken stretch of sound: from a place in the samples, at a moment of the sound clock, at one speed. Nothing of
// that ever changes, so its place at any moment is arithmetic: the game reads it and the mixer follows it without
// asking each other. Whoever plays differently from now on ends this take and begins another.
struct Take {
    static constexpr std::int64_t kNever = std::numeric_limits<std::int64_t>::max();
    static constexpr std::int64_t kFade = kSoundRate / 200;  // frames in which a take ends or sets in, against clicks

    std::shared_ptr<const Samples> samples;
    std::int64_t start = 0;  // on the sound clock, in frames
    double from = 0;         // place in the samples at the start, in their frames
    double step = 1;         // frames of them for each frame of the output
    double speed = 1;        // what of that is meant to be heard as speed
    bool loop = false;
    bool keepPitch = false;  // whatever the speed
    bool fadeIn = false;     // begins in the middle of a sound

    // Written by the game while the mixer reads.
    std::atomic<std::int64_t> end = kNever;
    std::atomic<float> volume = 1;
    std::atomic<float> room = 0;  // the part of its sound that also goes into the Room, to ring on

    double PlaceAt(std::int64_t moment) const;  // 0 to the length; of loops, within it
    bool RanOut(std::int64_t moment) const {
        return !loop && PlaceAt(moment) >= static_cast<double>(samples->Frames());
    }
    bool Over(std::int64_t moment) const;  // silent for good

    // What it played up to a moment, without volume and fades.
    void ReadUntil(std::int64_t moment, std::span<float> stereo) const;

    struct Mixing {  // the mixer's own notes
        float volume = 0, room = 0;
        std::int64_t began = -1, next = -1;  // moments
        std::unique_ptr<Stretcher> stretcher;
    } mixing;
    Take();
    ~Take();
};

}  // namespace engine

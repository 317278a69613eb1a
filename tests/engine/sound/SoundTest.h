#pragma once
#include <gtest/gtest.h>

#include <numbers>

#include "engine/base/PerRun.h"
#include "engine/scene/World.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Sound.h"
#include "engine/time/FrameLoop.h"

namespace engine {

// Sounds whose every moment is known, played without a device.
struct SoundTest : testing::Test {
    ~SoundTest() override { PerRunBase::EndRun(); }

    // Rises from 0 to 1 within its length: what is heard tells the place.
    static Clip& Ramp(double seconds, int rate = kSoundRate) {
        std::vector<float> samples(static_cast<std::size_t>(seconds * rate));
        for (std::size_t i = 0; i < samples.size(); ++i) {
            samples[i] = static_cast<float>(i) / static_cast<float>(samples.size());
        }
        return Clip::Make(samples, 1, rate, "ramp");
    }
    static Clip& Tone(double hertz, double seconds, float loud = 1, int rate = kSoundRate) {
        std::vector<float> samples(static_cast<std::size_t>(seconds * rate));
        for (std::size_t i = 0; i < samples.size(); ++i) {
            samples[i] =
                loud * static_cast<float>(std::sin(2 * std::numbers::pi * hertz * static_cast<double>(i) / rate));
        }
        return Clip::Make(samples, 1, rate, "tone");
    }
    static void Run(double seconds) {
        constexpr double kFrame = 0.01;
        for (int i = 0; i < static_cast<int>(std::round(seconds / kFrame)); ++i) TheFrameLoop().Run(kFrame);
    }
    // Left channel of what is recorded while the game runs.
    static std::vector<float> Hear(double seconds) {
        const std::string path = testing::TempDir() + "heard.wav";
        EXPECT_TRUE(TheSound().Record(path));
        Run(seconds);
        TheSound().StopRecording();
        Clip* heard = Clip::FromFile(path);
        std::vector<float> both = heard->ReadSamples(), left;
        for (std::size_t i = 0; i < both.size(); i += 2) left.push_back(both[i]);
        heard->Destroy();
        return left;
    }
    AudioSource& source = Create("source").Add<AudioSource>();
};

}  // namespace engine

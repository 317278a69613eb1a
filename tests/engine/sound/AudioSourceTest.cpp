#include "SoundTest.h"

namespace engine {
namespace {

TEST_F(SoundTest, FollowsItsClip) {
    Clip& clip = Ramp(1);
    source.SetClip(clip);
    source.SetTime(0.25);
    source.Play();
    Run(0.5);
    EXPECT_NEAR(source.Time(), 0.75, 1e-4);
    source.Pause();
    EXPECT_FALSE(source.Playing());
    Run(0.2);
    source.SetTime(0.5);
    EXPECT_NEAR(source.Time(), 0.5, 1e-4);
    source.Play();  // goes on
    source.SetPitch(2);
    Run(0.2);
    EXPECT_NEAR(source.Time(), 0.9, 1e-3);
    Run(0.1);
    EXPECT_FALSE(source.Playing());  // ran out
    EXPECT_NEAR(source.Time(), 1, 1e-4);
    source.Play();
    EXPECT_EQ(source.Time(), 0);
    source.Stop();
    EXPECT_EQ(source.Time(), 0);
}

TEST_F(SoundTest, TellsItsEndOnce) {
    Clip& clip = Ramp(0.1);
    int ends = 0;
    source.ended += [&] { ++ends; };
    source.SetClip(clip);
    source.Play();
    Run(0.5);
    EXPECT_EQ(ends, 1);
    source.SetLoop(true);
    source.Play();
    Run(0.55);
    EXPECT_TRUE(source.Playing());
    EXPECT_NEAR(source.Time(), 0.05, 1e-3);
    EXPECT_EQ(ends, 1);
}

TEST_F(SoundTest, FallsSilentWithItsClip) {
    Clip& clip = Ramp(1);
    source.SetClip(clip);
    source.Play();
    Run(0.1);
    clip.Destroy();
    EXPECT_FALSE(source.Playing());
    Run(0.02);
    EXPECT_EQ(source.Time(), 0);
}

TEST_F(SoundTest, WhatIsHeardIsWhereItSaysItIs) {
    Clip& clip = Ramp(1);
    source.SetClip(clip);
    source.PlayAt(0.1234);
    std::vector<float> heard = Hear(0.5);
    EXPECT_EQ(heard[5441], 0);
    EXPECT_GT(heard[5444], 0);
    EXPECT_NEAR(heard.back(), source.Time(), 1e-3);
    source.SetTime(0.9);
    heard = Hear(0.05);
    EXPECT_NEAR(heard[400], 0.9 + 400.0 / kSoundRate, 1e-3);
    source.Stop();
    heard = Hear(0.05);
    EXPECT_EQ(heard.back(), 0);
}

TEST_F(SoundTest, AStoppedSoundNeverBegins) {
    Clip& clip = Tone(440, 1);
    source.SetClip(clip);
    source.Play();  // made ready
    source.SetTime(0.25);
    source.Pause();
    for (const float s : Hear(0.1)) ASSERT_EQ(s, 0);
    EXPECT_EQ(source.Time(), 0.25);
    source.PlayDelayed(0.1);
    EXPECT_TRUE(source.Playing());
    source.Stop();
    for (const float s : Hear(0.3)) ASSERT_EQ(s, 0);
}

TEST_F(SoundTest, ClipsOfAnyRateAndSpeedKeepTheirPlace) {
    for (const int rate : {22050, 44100, 48000}) {
        for (const float pitch : {0.5f, 1.0f, 1.37f, 2.0f}) {
            Clip& clip = Ramp(1, rate);
            source.SetClip(clip);
            source.SetPitch(pitch);
            source.Play();
            const auto heard = Hear(0.4);
            EXPECT_NEAR(heard.back(), 0.4 * pitch, 2e-3) << rate << " at " << pitch;
        }
    }
}

TEST_F(SoundTest, OneShotsKeepTheirSourceBusyAndFollowItsVolume) {
    Clip& clip = Ramp(0.5);
    source.SetVolume(2);
    source.PlayOneShot(clip, 0.5f);
    source.PlayOneShot(clip, 0.25f);
    EXPECT_NEAR(Hear(0.2).back(), 0.4 * 1.5, 2e-3);
    EXPECT_TRUE(source.Playing());
    source.Pause();
    Run(1);
    source.Resume();
    source.SetVolume(1);
    EXPECT_NEAR(Hear(0.2).back(), 0.8 * 0.75, 2e-3);
    Run(0.2);
    EXPECT_FALSE(source.Playing());
}

TEST_F(SoundTest, TooMuchAtOnceIsTurnedDownNotCutOff) {
    Clip& clip = Tone(200, 1);
    for (int i = 0; i < 3; ++i) source.PlayOneShot(clip);
    const std::vector<float> heard = Hear(0.5);
    int flat = 0;
    for (std::size_t i = 1000; i < heard.size(); ++i) flat += std::abs(heard[i]) > 0.5f && heard[i] == heard[i - 1];
    EXPECT_LT(flat, 100);
    EXPECT_GT(*std::max_element(heard.begin(), heard.end()), 0.9f);
    source.Stop();
    source.PlayOneShot(clip, 0.5f);
    const std::vector<float> after = Hear(0.5);
    EXPECT_NEAR(*std::max_element(after.end() - 1000, after.end()), 0.5f, 0.01f);
}

TEST_F(SoundTest, FadesCanBeCancelled) {
    bool done = false;
    source.Fade(0, 1, [&] { done = true; });
    Run(0.5);
    EXPECT_NEAR(source.Volume(), 0.5, 0.011);
    source.CancelFade();
    Run(1);
    EXPECT_NEAR(source.Volume(), 0.5, 0.011);
    EXPECT_FALSE(done);
    source.Fade(0, 0.1f, [&] { done = true; });
    Run(0.2);
    EXPECT_EQ(source.Volume(), 0);
    EXPECT_TRUE(done);
}

TEST_F(SoundTest, StopsWithItsObject) {
    Clip& clip = Ramp(1);
    source.SetClip(clip);
    source.playOnStart = true;
    source.Owner().SetActive(false);
    source.Play();
    EXPECT_FALSE(source.Playing());
    source.Owner().SetActive(true);
    EXPECT_TRUE(source.Playing());
    source.Owner().SetActive(false);
    EXPECT_FALSE(source.Playing());
    EXPECT_EQ(Hear(0.1).back(), 0);
}

}  // namespace
TEST_F(SoundTest, ASourceRingsOnInTheRoomAsLoudAsItsLevelSays) {
    source.SetClip(&Tone(440, 0.3));
    const auto ringsOn = [&](float level) {
        source.SetReverb(level);
        source.Play();
        const std::vector<float> heard = Hear(0.8);
        double power = 0;  // of what is heard from 0.2 s after the end
        for (std::size_t i = kSoundRate / 2; i < heard.size(); ++i) power += static_cast<double>(heard[i] * heard[i]);
        Hear(4);
        return std::sqrt(power / static_cast<double>(heard.size() - kSoundRate / 2));
    };
    EXPECT_EQ(ringsOn(-10000), 0);
    const double clear = ringsOn(-1000), faint = ringsOn(-2000);
    EXPECT_GT(clear, 0.01);
    EXPECT_NEAR(clear / faint, std::pow(10, 0.5), 0.2);
    EXPECT_EQ(ringsOn(-10000), 0);  // it has fallen silent
}

}  // namespace engine

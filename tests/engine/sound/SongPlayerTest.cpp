#include "SoundTest.h"

namespace engine {
namespace {

// Crossings of zero tell a tone's pitch.
double Pitch(std::span<const float> heard) {
    int rises = 0;
    for (std::size_t i = 1; i < heard.size(); ++i) rises += heard[i - 1] < 0 && heard[i] >= 0;
    return rises / (static_cast<double>(heard.size()) / kSoundRate);
}

TEST_F(SoundTest, FasterSongsMayKeepTheirPitch) {
    Clip& clip = Tone(440, 6, 0.5f);
    source.SetClip(clip);
    source.SetPitch(1.5f);
    for (const bool keep : {false, true}) {
        source.SetKeepPitch(keep);
        source.SetTime(0);
        source.Play();
        const auto heard = Hear(2);
        EXPECT_NEAR(Pitch(heard), keep ? 440 : 660, 3);
        EXPECT_NEAR(source.Time(), 3, 1e-3);
    }
}

TEST_F(SoundTest, BeatsStayInPlaceWhenThePitchIsKept) {
    constexpr double kBeat = 0.5;
    for (const float speed : {0.8f, 1.1f, 1.25f, 1.5f}) {
        std::vector<float> samples(kSoundRate * 20);
        for (std::size_t i = 0; i < samples.size(); ++i) {
            const double t = std::fmod(static_cast<double>(i) / kSoundRate, kBeat);
            samples[i] = static_cast<float>(std::exp(-t * 60) * std::sin(t * 6000));
        }
        Clip& clip = Clip::Make(samples, 1, kSoundRate, "beats");
        source.SetClip(clip);
        source.SetPitch(speed);
        source.SetKeepPitch(true);
        source.Play();
        const auto heard = Hear(4);
        source.Stop();
        double worst = 0;
        int beats = 0;
        for (std::size_t i = 2000; i < heard.size(); ++i) {
            if (std::abs(heard[i]) < 0.3f) continue;
            const double at = static_cast<double>(i) / kSoundRate * speed;
            worst = std::max(worst, std::abs(at - std::round(at / kBeat) * kBeat) / speed);
            ++beats;
            i += static_cast<std::size_t>(kBeat / speed * 0.6 * kSoundRate);
        }
        EXPECT_GE(beats, static_cast<int>(4 * speed / kBeat) - 2) << speed;
        EXPECT_LT(worst, 0.01) << speed;
    }
}

}  // namespace
}  // namespace engine

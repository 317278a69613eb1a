#include <thread>

#include "SoundTest.h"
#include "engine/sound/Tempo.h"

namespace engine {
namespace {

TEST_F(SoundTest, ASineAtFullScaleReadsAboutOne) {
    constexpr double kHertz = 2000;
    for (const float pitch : {1.0f, 1.5f}) {
        for (const bool keepPitch : {false, true}) {
            for (const std::size_t size : {64u, 1024u, 8192u}) {
                Clip& clip = Tone(kHertz, 3);
                source.SetClip(clip);
                source.SetPitch(pitch);
                source.SetKeepPitch(keepPitch);
                source.SetVolume(0.5f);
                source.Play();
                Run(0.5);
                std::vector<float> bins(size);
                source.ReadSpectrum(bins);
                const auto top = std::max_element(bins.begin(), bins.end());
                const double width = kSoundRate * 0.5 / static_cast<double>(size);
                EXPECT_NEAR(*top, 0.5, 0.08);
                EXPECT_NEAR(static_cast<double>(top - bins.begin()) * width, keepPitch ? kHertz : kHertz * pitch,
                            width);
                source.Stop();
                source.ReadSpectrum(bins, 1, SpectrumWindow::Rectangular);
                EXPECT_EQ(bins[3], 0);
            }
        }
    }
    std::vector<float> odd(100);
    EXPECT_THROW(source.ReadSpectrum(odd), std::invalid_argument);
}

TEST_F(SoundTest, TempoIsFoundWhereThereIsOne) {
    for (const int tempo : {0, 72, 128, 150}) {
        std::vector<float> samples(kSoundRate * 15);
        for (std::size_t i = 0; tempo && i < samples.size(); ++i) {
            const double beat = static_cast<double>(i) / kSoundRate * tempo / 60, since = beat - std::floor(beat);
            samples[i] = static_cast<float>(std::exp(-since * 12) * std::sin(since * 900));
        }
        const Task<int> found = EstimateTempo(Clip::Make(samples, 1, kSoundRate));
        while (!found.Done()) {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            Run(0.01);
        }
        EXPECT_NEAR(found.Result(), tempo, 1);
    }
}

}  // namespace
}  // namespace engine

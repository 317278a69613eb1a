#include <sndfile.h>

#include <fstream>

#include "../../Await.h"
#include "SoundTest.h"
#include "engine/base/Log.h"
#include "engine/sound/SongPlayer.h"

namespace engine {
namespace {

// The same two seconds of a rising tone in every format that the game plays.
std::string Write(const char* name, int format) {
    const std::string path = testing::TempDir() + name;
    SF_INFO info{};
    info.samplerate = kSoundRate;
    info.channels = 2;
    info.format = format;
    SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
    std::vector<float> stereo;
    for (int i = 0; i < kSoundRate * 2; ++i) {
        const double t = static_cast<double>(i) / kSoundRate;
        stereo.push_back(static_cast<float>(0.25 * t * std::sin(3000 * t)));
        stereo.push_back(0);
    }
    sf_writef_float(file, stereo.data(), kSoundRate * 2);
    sf_close(file);
    return path;
}
std::vector<std::uint8_t> Read(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

std::string WriteRamp(int seconds) {
    const std::string path = testing::TempDir() + "ramp.wav";
    SF_INFO info{};
    info.samplerate = kSoundRate;
    info.channels = 1;
    info.format = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
    std::vector<float> ramp(static_cast<std::size_t>(seconds * kSoundRate));
    for (std::size_t i = 0; i < ramp.size(); ++i) ramp[i] = static_cast<float>(i) / static_cast<float>(ramp.size());
    SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
    sf_writef_float(file, ramp.data(), static_cast<sf_count_t>(ramp.size()));
    sf_close(file);
    return path;
}

struct FormatTest : SoundTest, testing::WithParamInterface<std::pair<const char*, int>> {
    const std::string path = Write(GetParam().first, GetParam().second);
};
INSTANTIATE_TEST_SUITE_P(All, FormatTest,
                         testing::Values(std::pair("song.wav", SF_FORMAT_WAV | SF_FORMAT_PCM_16),
                                         std::pair("song.ogg", SF_FORMAT_OGG | SF_FORMAT_VORBIS),
                                         std::pair("song.flac", SF_FORMAT_FLAC | SF_FORMAT_PCM_16),
                                         std::pair("song.mp3", SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III)),
                         [](const auto& info) { return std::string(info.param.first).substr(5); });

TEST_P(FormatTest, PlaysFromFilesAndBytes) {
    Clip* fromBytes = Clip::Decode(Read(path));
    ASSERT_TRUE(fromBytes);
    EXPECT_NEAR(fromBytes->Length(), 2, 0.001);
    const std::vector<float> samples = fromBytes->ReadSamples();
    ASSERT_EQ(samples.size(), static_cast<std::size_t>(fromBytes->Frames() * 2));
    EXPECT_EQ(fromBytes->ReadSamples(70'000, 1)[0], samples[140'000]);
    EXPECT_EQ(fromBytes->ReadSamples(fromBytes->Frames() - 3, 99).size(), 6u);
    float loudest = 0;
    for (std::size_t i = samples.size() - 2000; i < samples.size(); i += 2) loudest = std::max(loudest, samples[i]);
    EXPECT_NEAR(loudest, 0.5, 0.03);

    SongPlayer& player = Create("song").Add<SongPlayer>();
    ASSERT_TRUE(player.Open(path));
    EXPECT_FALSE(player.Playing());
    player.SetTime(0.5);
    player.SetSpeed(9);
    player.Play();
    Run(0.25);
    EXPECT_NEAR(player.Time(), 1.5, 1e-3);
    EXPECT_FALSE(player.Open(path + "x"));
    EXPECT_TRUE(player.Playing());  // the old one
}

TEST_P(FormatTest, ComesBackAsItWasAfterARest) {
    const auto samples = Samples::Open(path);
    const std::vector<float> whole = Samples::Open(path)->Read(0, samples->Frames());
    Samples::DecodeAll(samples, path);
    Samples::Rest(samples);
    EXPECT_LT(samples->HeldBytes(), whole.size());
    source.SetClip(Clip::Of(samples, "rested"));
    source.Play();
    EXPECT_EQ(samples->Read(0, samples->Frames()), whole);
}

TEST_P(FormatTest, DamageNeverHurts) {
    const std::vector<std::uint8_t> whole = Read(path);
    const LogCapture log;
    std::uint32_t chance = 1;
    const auto below = [&](std::size_t limit) {
        chance = chance * 1664525 + 1013904223;
        return (chance >> 8) % limit;
    };
    for (int i = 0; i < 60; ++i) {
        std::vector<std::uint8_t> damaged = whole;
        if (i % 3 == 0) damaged.resize(below(whole.size()));
        // every second time only in the header, where damage is worst
        for (int n = i % 3; n > 0 && !damaged.empty(); --n) {
            for (int k = 0; k < 8; ++k) damaged[below(std::min<std::size_t>(damaged.size(), i % 2 ? 200 : ~0u))] = 255;
        }
        if (Clip* clip = Clip::Decode(damaged)) {
            (void)clip->ReadSamples();
            clip->Destroy();
        }
    }
    EXPECT_TRUE(log.Has("cannot play the sound"));
}

TEST_F(SoundTest, AMissingFileIsAnErrorAndALine) {
    const LogCapture log;
    EXPECT_FALSE(Clip::FromFile("/nowhere/song.ogg"));
    EXPECT_TRUE(log.Has("/nowhere/song.ogg"));
}

TEST_F(SoundTest, AStreamHasWhatIsNearItsSource) {
    const auto samples = Samples::Open(WriteRamp(40));
    Samples::DecodeAll(samples, "ramp");  // all was there before anybody knew that it is to be a stream
    samples->Stream();
    for (const double seconds : {0.0, 1.6, 3.1, 21.0, 39.5, 0.2}) {  // the last but one goes round the end
        const auto place = static_cast<std::int64_t>(seconds * kSoundRate);
        Samples::KeepNear(samples, place);
        for (const std::int64_t ahead : {-8000, 0, 2 * kSoundRate}) {
            if (place + ahead < 0) continue;
            const float expected = static_cast<float>((place + ahead) % samples->Frames()) / samples->Frames();
            float heard[2]{};
            const auto isDecoded = [&] {  // by a worker
                samples->ReadStereo(place + ahead, 1, true, heard);
                return std::abs(heard[0] - expected) <= 0.001f;
            };
            Await(isDecoded, [] {});
            EXPECT_NEAR(heard[0], expected, 0.001) << seconds << " s, " << ahead;
        }
    }
    EXPECT_LT(samples->HeldBytes(), 1'000'000u) << "of 3.5 MB";
}

}  // namespace
}  // namespace engine

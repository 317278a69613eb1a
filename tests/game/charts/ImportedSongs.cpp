/*
 * Turns synthetic sound into charts and checks the beats found, the notes made from them and the
 * errors for unfit files. AudioInfo gets its samples directly, while AudioNoteGenerator reads wave
 * files that the fixture writes to a temporary folder, which is also opened as the data folder.
 * Its work runs as a task, so the tests turn the frame loop by hand until the task is done, and
 * then ask for the result.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "../../Await.h"
#include "engine/files/DataFolder.h"
#include "engine/sound/Samples.h"
#include "engine/sound/WavFile.h"
#include "engine/time/FrameLoop.h"
#include "game/charts/imported/AudioInfo.h"
#include "game/charts/imported/AudioNoteGenerator.h"

using namespace game;

namespace {

constexpr int kRate = 22050;

// A beat twice a second, each dying away.
std::vector<float> Beats(double seconds) {
    // The samples are interleaved stereo: i / 2 is the frame, so both channels get the same value.
    // 31 seconds make 683550 frames and 1367100 values.
    std::vector<float> stereo(static_cast<std::size_t>(seconds * kRate) * 2);
    for (std::size_t i = 0; i < stereo.size(); i++) {
        const double time = static_cast<double>(i / 2) / kRate, sinceBeat = std::fmod(time, 0.5);
        // By the end of a half second the decay has reached exp(-6), about 0.0025, so the next
        // beat starts out of near silence.
        stereo[i] = static_cast<float>(0.9 * std::exp(-12 * sinceBeat) * std::sin(time * 2 * 3.14159 * 110));
    }
    return stereo;
}

class ImportedSongs : public testing::Test {
protected:
    ImportedSongs() {
        std::filesystem::remove_all(folder);
        engine::TheDataFolder().Open(folder);
    }
    ~ImportedSongs() override {
        // The run is ended before its folder is removed, so that whatever it still does there
        // finds the folder in place.
        engine::PerRunBase::EndRun();
        std::filesystem::remove_all(folder);
    }

    std::string Write(const std::string& name, double seconds) const {
        std::string error;
        const std::string path = folder + "/" + name;
        engine::WavFile::Create(path, kRate, error)->Write(Beats(seconds));
        return path;
    }
    template <class T>
    static const engine::Task<T>& Finish(const engine::Task<T>& task) {
        // Hands back the task it was given, not a copy. A task passed as a temporary lives until
        // the end of the caller's statement, so Result() has to be copied within it.
        Await([&] { return task.Done(); }, [] { engine::TheFrameLoop().Run(0.01); });
        return task;
    }
    const std::string folder = (std::filesystem::temp_directory_path() / "noctavia-imported-songs").string();
};

}  // namespace

TEST(AudioInfo, CutsAtTheBeats) {
    const auto sound = [](const std::vector<float>& values, int channels) {
        return std::make_shared<engine::Samples>(values, channels, kRate);
    };
    const AudioInfo info(sound(Beats(8), 2), 60);
    EXPECT_EQ(info.BPM, 120);
    EXPECT_EQ(info.StepSamples, 5512);
    const auto peaks = info.GeneratePeaks();
    ASSERT_GE(peaks.size(), 14u);
    for (std::size_t i = 2; i < 12; i++)
        EXPECT_NEAR(peaks[i].begin.timeAppear - peaks[i - 1].begin.timeAppear, 0.5, 0.01) << i;
    // An estimate above 200 is halved, rounding down (201 gives 100), and one below 80 is doubled
    // (79 gives 158); 80 and 200 themselves stay.
    for (const auto& [estimate, bpm] : {std::pair(210, 105), {201, 100}, {200, 200}, {80, 80}, {79, 158}, {40, 80}})
        EXPECT_EQ(AudioInfo(sound({}, 2), estimate).BPM, bpm);
    EXPECT_THROW(AudioInfo(sound({}, 2), 0), std::invalid_argument);
    EXPECT_TRUE(AudioInfo(sound(std::vector<float>(kRate), 1), 120).GeneratePeaks().empty());
}

TEST_F(ImportedSongs, ChartIsMadeOnce) {
    const std::string path = Write("my song.wav", 31);
    const auto first = Finish(AudioNoteGenerator::GetNoteData(path)).Result();
    ASSERT_GT(first.notes.size(), 50u);
    EXPECT_EQ(first.bpm, 120);
    EXPECT_TRUE(AudioNoteGenerator::HasNoteData(path));

    const auto again = Finish(AudioNoteGenerator::GetNoteData(path)).Result();
    ASSERT_EQ(again.notes.size(), first.notes.size());
    for (std::size_t i = 0; i < first.notes.size(); i++) {
        EXPECT_EQ(again.notes[i]->laneIndex, first.notes[i]->laneIndex);
        EXPECT_EQ(again.notes[i]->timeAppear, first.notes[i]->timeAppear);
        EXPECT_FALSE(again.notes[i]->segmentLane);
    }

    // Another song of the same name gets a chart of its own.
    std::filesystem::create_directory(folder + "/other");
    // Nine more seconds bring 18 more beats. If charts were told apart by file name alone, the
    // first one would come back and the margin of 10 notes would not be met.
    const auto other = Finish(AudioNoteGenerator::GetNoteData(Write("other/my song.wav", 40))).Result();
    EXPECT_GT(other.notes.size(), first.notes.size() + 10);
}

TEST_F(ImportedSongs, UnfitFilesAreRefused) {
    // Result() throws what went wrong in the task; an empty text means that nothing did.
    const auto failure = [&](const std::string& path) -> std::string {
        try {
            Finish(AudioNoteGenerator::CreateNoteData(path)).Result();
        } catch (const std::exception& error) { return error.what(); }
        return "";
    };
    const engine::LogCapture quiet;
    const std::string tooShort = Write("short.wav", 29.9);
    EXPECT_EQ(failure(tooShort), "====> Get clip info error!\n" + tooShort);
    EXPECT_EQ(failure(folder + "/missing.wav"), "Get audio clip error!");
    std::ofstream(folder + "/text.mp3") << "no music";
    EXPECT_EQ(failure(folder + "/text.mp3"), "====> Get clip info error!\n" + folder + "/text.mp3");
    EXPECT_EQ(failure(""), "Get audio clip error!");
}

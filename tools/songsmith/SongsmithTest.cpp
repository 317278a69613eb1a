#include <gtest/gtest.h>
#include <unistd.h>

#include <cmath>
#include <fstream>
#include <numbers>
#include <set>

#include "Catalogue.h"
#include "ChartWriter.h"
#include "Clashes.h"
#include "Tiles.h"

namespace songsmith {
namespace {

namespace fs = std::filesystem;

constexpr Ticks kEighth = kQuarter / 2;

std::string show(const Tune& tune) {
    std::string text;
    for (const Note& note : tune.notes) {
        text += std::to_string(note.start / (kEighth / 2)) + ":" + std::to_string(note.pitch) + "x" +
                std::to_string(note.length / (kEighth / 2)) + " ";
    }
    return text;
}

TEST(Tune, ReadsNotation) {
    struct Case {
        const char* abc;
        int sharps;
        const char* notes;  // start:pitch x length, in sixteenths
    };
    const Case cases[] = {
        {"C2 z2 c2 c'2 |", 0, "0:60x4 8:72x4 12:84x4 "},
        {"^F2 F2 _B,2 =B,2 |", 0, "0:66x4 4:66x4 8:58x4 12:59x4 "},
        {"^C4 C4 | C8 |", 0, "0:61x8 8:61x8 16:60x16 "},  // an accidental holds to the end of its bar
        {"F4 C4 |", 2, "0:66x8 8:61x8 "},
        {"E4 B4 |", -2, "0:63x8 8:70x8 "},
        {"G2- G2 A>G A/G/ z |", 0, "0:67x8 8:69x3 11:67x1 12:69x1 13:67x1 "},
        {"G | c4 e4 | c6 z |", 0, "-2:67x2 0:72x8 8:76x8 16:72x12 "},
        {"[CEG]8 |", 0, "0:60x16 0:64x16 0:67x16 "},
    };
    for (const Case& c : cases) EXPECT_EQ(show(readTune(c.abc, kEighth, kWhole, c.sharps)), c.notes) << c.abc;

    const Tune triplet = readTune("(3ccc c2 c4 |", kEighth, kWhole, 0);
    EXPECT_EQ(triplet.notes[1].start, 320);
    EXPECT_EQ(triplet.notes[3].start, kQuarter);
}

TEST(Tune, NamesTheBarThatDoesNotAddUp) {
    try {
        readTune("c8 | c6 | c8 |", kEighth, kWhole, 0);
        FAIL();
    } catch (const std::invalid_argument& fault) { EXPECT_STREQ(fault.what(), "bar 2: 3 quarters in a bar of 4"); }
}

TEST(Harmony, FindsTheChordOfTheMoment) {
    const Harmony harmony = readHarmony("Am | F/A G7 | % |", kWhole);
    EXPECT_EQ(harmony.length, 3 * kWhole);
    EXPECT_EQ(harmony.at(kWhole).bass, 9);
    EXPECT_EQ(harmony.at(kWhole).root, 5);
    EXPECT_EQ(harmony.at(3 * kWhole - 1).close(53), (std::vector{53, 55, 59, 62}));
}

// The example of resources/songs/README.md, with a remark behind most of its lines and a chord whose name has a "#".
TEST(Score, ReadsTheExampleOfItsPage) {
    const fs::path file = fs::temp_directory_path() / ("songsmith-test-" + std::to_string(getpid()) + ".song");
    std::ifstream page(fs::path(SONGS) / "README.md");
    std::ofstream copy(file);
    for (std::string line; std::getline(page, line) && line != "## A score";) continue;
    for (std::string line; std::getline(page, line) && !line.starts_with("- ");) {
        if (line.starts_with("    ")) copy << line.substr(4) << "\n";
    }
    copy << "chords other\n    F#m | D # and no more\n";
    copy.close();
    const Score score = readScore(file, fs::path(SONGS) / "grooves.txt");
    fs::remove(file);
    EXPECT_EQ(score.charts.size(), 3u);
    EXPECT_EQ(score.parts.size(), 2u);
    EXPECT_EQ(score.harmonies.at("other").changes.size(), 2u);
    EXPECT_EQ(score.harmonies.at("other").at(0).root, 6);
    EXPECT_FALSE(layTiles(score, perform(score), score.charts[0]).empty());
}

// A long fourth over the chord: its third waits, broken it becomes another tone, and the fourth's own chord keeps all.
TEST(Clashes, ChordsMakeRoomForMelodies) {
    Score score;
    score.id = "test";
    score.parts = {{"lead", "flute"}, {"pad", "strings"}, {"harp", "harp"}};
    score.tunes["tune"] = readTune("f8 |", kEighth, kWhole, 0);
    score.patterns["broken"] = {{{0, kWhole / 2, "1", 0}, {kWhole / 2, kWhole / 2, "3", 0}}, kWhole};
    const auto pitches = [&](const char* chord, size_t part) {
        Section& section = score.sections["all"];
        section.harmony = readHarmony(chord, kWhole);
        section.lines = {{"lead", {{{"tune"}}}}, {"pad", {{{"held"}}}}, {"harp", {{{"broken"}}}}};
        score.form = {"all"};
        const Performance performance = perform(score);
        EXPECT_TRUE(findClashes(score, performance).empty());
        std::set<int> tones;
        for (const Sound& sound : performance.parts[part]) tones.insert(sound.pitch % 12);
        return tones;
    };
    EXPECT_EQ(pitches("C", 1), (std::set{0, 7}));
    EXPECT_EQ(pitches("C", 2), (std::set{0, 7}));
    EXPECT_EQ(pitches("F", 1), (std::set{0, 5, 9}));
}

TEST(Catalogue, HearsTheFirstNoteAndNotTheBreathBeforeIt) {
    struct Case {
        const char* what;
        double breath;  // how loud it is from 20 to 5 ms before the note
        double note, heard;
    };
    const Case cases[] = {{"in time", 0, 0.25, 0.25},
                          {"after a breath", 0.3, 0.25, 0.25},
                          {"late", 0.3, 0.26, 0.26},
                          {"early", 0.3, 0.24, 0.24},
                          {"with another one before it", 0.6, 0.25, 0.23}};
    for (const Case& c : cases) {
        Audio audio(kRate);  // half a second
        for (size_t i = 0; i < audio.size(); ++i) {
            const double time = static_cast<double>(i / 2) / kRate, before = c.note - time;
            const double loud = before <= 0 ? 1 : before <= 0.02 && before > 0.005 ? c.breath : 0;
            audio[i] = static_cast<float>(loud * std::cos(2 * std::numbers::pi * 100 * before));
        }
        EXPECT_NEAR(firstHeard(audio, 0.25), c.heard, 0.0005) << c.what;
    }
}

// What the game asks of every chart, asked of every song we ship.
TEST(Catalogue, ChartsCanBePlayed) {
    int charts = 0;
    for (const auto& file : fs::directory_iterator(SONGS)) {
        if (file.path().extension() != ".song") continue;
        const Score score = readScore(file, fs::path(SONGS) / "grooves.txt");
        const Performance performance = perform(score);
        std::set<double> heard;
        for (const auto& part : performance.parts) {
            for (const Sound& sound : part) heard.insert(sound.start);
        }
        for (const Chart& chart : score.charts) {
            SCOPED_TRACE(score.id + " " + chart.name);
            ++charts;
            const double tile = 60. / score.tempo * chart.tile / kQuarter;
            const std::vector<TileEvent> events = layTiles(score, performance, chart);
            EXPECT_NO_THROW(writeChart(score, performance, chart));
            EXPECT_EQ(events.front().start, *heard.begin()) << "the recording starts at the first tile";

            double free[4] = {};  // when each lane has room again
            for (const TileEvent& event : events) {
                EXPECT_TRUE(heard.contains(event.start)) << "a silent tile at " << event.start;
                int busy = 0;
                for (double until : free) busy += until - tile > event.start + 0.001;
                EXPECT_LE(busy + (event.pair ? 2 : 1), 2) << "a third thumb at " << event.start;
                for (int lane : event.lanes) {
                    ASSERT_TRUE(lane >= 0 && lane < 4);
                    EXPECT_GE(event.start, free[lane] - tile * (100 - kTapPercent) / 100 - 0.001)
                        << "the game drops a tile at " << event.start;
                }
                for (int lane : event.lanes) free[lane] = event.held() ? event.end : event.start + tile;
            }
        }
    }
    EXPECT_GE(charts, 20);
}

}  // namespace
}  // namespace songsmith

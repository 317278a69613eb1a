/*
 * Runs MIDI bytes written in memory through the whole chart generation and checks which parser
 * delivers the chart, which notes come out and which errors are told. Track names, rules and the
 * song's tempo decide where parsing starts. If a parser fails, another may take over, and the
 * failure stays in the list of errors. ChartFacts::Latest() is shared by all generations, so it
 * has to be read before the next one runs.
 */
#include <gtest/gtest.h>

#include "TestCharts.h"
#include "engine/files/Preferences.h"

using namespace game;
using midi::ChartRules;

TEST(ChartGeneration, TracksChooseTheParser) {
    // Key 96 at velocity 110, from tick 0 to 10. The "main" track turns this single note into a
    // pair on lanes 2 and 0, while "main2" with a relation track leaves it a single one on lane 0.
    const std::initializer_list<MidiWriter::Note> pair = {{96, 110, 0, 10}};
    EXPECT_EQ(Generated(Chart("main", pair)).Notes(), "Dual_Single@0:2 Dual_Single@0:0 ");
    EXPECT_TRUE(ChartFacts::Latest().CanMovePerfectLine);

    const Generated current(Chart("main2", pair).Track("relation"));
    EXPECT_EQ(current.Notes(), "Single@0:0 ");
    EXPECT_EQ(current.chart->ParserName, "MidiNoteParser");
    EXPECT_EQ(ChartFacts::Latest().TickPerTile, 240);
    EXPECT_FALSE(ChartFacts::Latest().CanMovePerfectLine);

    const ChartRules older{.UseLegacyParser = true};
    EXPECT_EQ(Generated(Chart("main2", pair).Track("relation"), older).chart->ParserName, "MidiParserMainTrack2");
    EXPECT_EQ(Generated(Chart("Main", pair)).errors.at(0).ParserName, "ParseOld");  // not a name we know
    EXPECT_EQ(Generated(Chart("main2", pair), {}, PlainSong(0.1f)).errors.at(0).ParserName, "ParseOld");
}

TEST(ChartGeneration, AnotherParserStepsIn) {
    // The second parse merges the tracks again, from the same events.
    MidiWriter withoutRelation = Chart("main2", {{96, 1, 0, 10}, {97, 1, 960, 970}});
    withoutRelation.Track("support").Notes({{98, 1, 480, 490}});
    // The relation track is absent, so the first parser gives up and MidiParserMainTrack2
    // delivers. The support note at 480 must show up once, between the main notes, although the
    // tracks have been merged twice.
    const Generated chart(withoutRelation);
    EXPECT_EQ(chart.Notes(), "Single@0:0 Single@480:2 Single@960:1 ");
    EXPECT_EQ(chart.chart->ParserName, "MidiParserMainTrack2");
    ASSERT_EQ(chart.errors.size(), 2u);
    EXPECT_EQ(chart.errors[1].Reason, "ParseME exception: the chart has no relation track");

    MidiWriter twoTempos;
    twoTempos.Track("main2").Tempo(0, 500'000).Tempo(960, 250'000).Notes({{96, 1, 0, 10}}).Track("relation");
    const Generated following(twoTempos, {.TempoFollow = true});
    ASSERT_TRUE(following.chart);
    ASSERT_EQ(following.chart->SpeedTempo->size(), 2u);
    // Half the microseconds per beat give twice the speed: 500'000 makes 19.2 and 250'000 makes
    // 38.4.
    EXPECT_FLOAT_EQ((*following.chart->SpeedTempo)[1].second, 38.4f);
}

TEST(ChartGeneration, FailuresAreTold) {
    MidiWriter unpaired = Chart("main2", {});
    // An end without a beginning defeats the fallbacks too, which leaves three errors, and the
    // last one cancels the process.
    unpaired.Off(10, 96).Track("relation");
    const Generated hopeless(unpaired);
    ASSERT_EQ(hopeless.errors.size(), 3u);
    EXPECT_TRUE(hopeless.errors.back().CancelProcess);
    EXPECT_EQ(hopeless.errors.back().Reason, "ParserME Legacy Fallback: exception: a note ends that never began");

    const PlainSong song(250);
    EXPECT_EQ(Generated({}, &song).errors.at(0).Reason, "BeginParse: MIDI file is empty");
    EXPECT_EQ(Generated({1, 2, 3}, &song).errors.at(0).Reason, "Midi Failed to Load!");
    // Without a song the failure goes to the log alone, and the list of errors stays empty.
    const Generated withoutSong({1, 2, 3}, nullptr);
    EXPECT_TRUE(withoutSong.errors.empty());
    EXPECT_TRUE(withoutSong.log.Has("songItem is NULL"));
    EXPECT_EQ(Generated(Chart("", {})).errors.at(0).ParserName, "ParseOld");
}

TEST(ChartGeneration, DamagedFilesNeverCrash) {
    const auto whole =
        Chart("main2", {{96, 127, 0, 480}, {97, 127, 470, 960}, {0, 90, 990, 1000}}).Track("relation").Bytes();
    const PlainSong song(250);
    // Tries each shorter length of the file, then each byte with four values around the top bit,
    // which MIDI uses to mark status bytes and continued numbers. Nothing is compared: a crash or
    // an escaping exception is the failure.
    for (std::size_t i = 0; i < whole.size(); i++) {
        Generated({whole.begin(), whole.begin() + static_cast<std::ptrdiff_t>(i)}, &song);
        for (int value : {0x00, 0x7f, 0x80, 0xff}) {
            auto damaged = whole;
            damaged[i] = static_cast<std::uint8_t>(value);
            Generated(damaged, &song);
        }
    }
}

TEST(ChartGeneration, RulesAreThoseOfTheGame) {
    const engine::LogCapture quiet;
    const ChartRules rules = ChartRules::Current();
    EXPECT_TRUE(rules.kinds.SlideTile && rules.kinds.SpamNote && rules.kinds.AllLaneStrongNote && rules.SliderTile);
    EXPECT_FALSE(rules.kinds.ReplaceStrongNoteWithSingle || rules.UseLegacyParser);
    engine::ThePreferences().SetInt("music_tut_4", 1);
    // The rules were made before the preference was set, so IsTutorialSeen looks it up at the time
    // of the call.
    EXPECT_TRUE(rules.IsTutorialSeen(4));
    EXPECT_FALSE(rules.IsTutorialSeen(5));
    engine::PerRunBase::EndRun();
}

/*
 * Feeds small hand-written charts through the older ways of reading them and compares the tiles
 * that come out. Most tests build a MIDI file with Chart(), run it through Generated and compare
 * one line of text with kind, tick and lane of each note. The name of the track decides how its
 * notes are read, so the same notes can give other tiles under "main", "main2" or no name. The
 * last tests look at the comparison of two parsers and at MidiNoteGeneratorLegacy, which picks
 * notes by difficulty.
 */
#include <gtest/gtest.h>

#include "TestCharts.h"
#include "game/charts/older/MidiNoteGeneratorLegacy.h"
#include "game/charts/older/MidiParserComparator.h"

using namespace game;
using midi::ChartRules;

namespace {

// One chart and the text it has to give. The text ends with a space, since Shown() puts one after
// every note.
struct Case {
    const char* what;
    std::initializer_list<MidiWriter::Note> notes;
    const char* shown;
};

const ChartRules kOlder{.UseLegacyParser = true};
// Keeps the rules of a test as they are and only switches the older parser on.
ChartRules Older(ChartRules rules) {
    rules.UseLegacyParser = true;
    return rules;
}

}  // namespace

TEST(OlderCharts, MainTrack) {
    // Numbers 96 to 99 are lanes 0 to 3, and the velocity helps to choose the kind. In "strong"
    // the fourth note comes 120 ticks late, half a tile, and still counts. Repeated notes lie 2
    // ticks apart: velocity 99 leaves just the last, 110 makes one long tile and 127 a big one. An
    // overlap of 10 ticks makes a slide, one of 4 does not. A pair gets its partner two lanes
    // away, listed first.
    const Case cases[] = {
        {"strong", {{96, 70, 0, 99}, {97, 70, 0, 99}, {98, 70, 0, 99}, {99, 70, 120, 219}}, "All_Lane_Strong@0:1 "},
        {"three of four", {{96, 70, 0, 99}, {97, 70, 0, 99}, {98, 70, 0, 99}}, "Single@0:0 Single@0:1 Single@0:2 "},
        {"repeated, dropped", {{97, 99, 0, 120}, {97, 99, 122, 242}, {97, 99, 244, 364}}, "Single@244:1 "},
        {"repeated, one long", {{97, 110, 0, 120}, {97, 110, 122, 242}, {97, 110, 244, 364}}, "Multi_Sfx@0:1 "},
        {"repeated, big", {{97, 127, 0, 120}, {97, 127, 122, 242}, {97, 127, 244, 364}}, "Big_Tile@0:1 "},
        {"repeated by a long one", {{97, 110, 0, 120}, {97, 1, 122, 480}}, "Multi@122:1 "},
        {"slide", {{97, 1, 0, 480}, {98, 1, 470, 900}}, "Slide@0:1 "},
        {"no slide", {{97, 1, 0, 480}, {98, 1, 476, 900}}, "Multi@0:1 Multi@476:2 "},
        {"pair", {{97, 110, 0, 99}}, "Dual_Single@0:3 Dual_Single@0:1 "},
        {"pair of slides", {{97, 110, 0, 480}, {98, 1, 470, 900}}, "Dual_Slide@0:3 Dual_Slide@0:1 "},
        {"support",
         {{85, 1, 0, 960}, {96, 1, 0, 9}, {97, 1, 480, 489}, {98, 1, 960, 969}},
         "Single@0:0 Single@480:1 Single@960:2 "},
    };
    for (const Case& test : cases) EXPECT_EQ(Generated(Chart("main", test.notes)).Notes(), test.shown) << test.what;

    // Picks cases by their place in the table: 10 is "support", 4 is "repeated, big". New cases
    // belong at the end, or these numbers have to follow. The support note lasts from 0 to 960, so
    // the note at 480 is held to its lane while the one at 960, where the support ends, is not.
    const Generated supported(Chart("main", cases[10].notes));
    EXPECT_TRUE(supported.chart->NotesList[1]->forceLanePos);
    EXPECT_FALSE(supported.chart->NotesList[2]->forceLanePos);
    EXPECT_EQ(Generated(Chart("main", cases[4].notes)).chart->NotesList[0]->numberOfTap, 2);
}

TEST(OlderCharts, MainTrack2) {
    // The lists shared by several cases are named here because copying an initializer_list does
    // not copy its elements; they have to outlive the table.
    const std::initializer_list<MidiWriter::Note> slide = {
        {97, 127, 0, 480}, {98, 127, 470, 960}, {99, 127, 950, 1440}};
    const std::initializer_list<MidiWriter::Note> flicks = {
        {96, 97, 0, 9}, {97, 97, 0, 9}, {98, 97, 0, 9}, {99, 97, 0, 9}};
    const std::initializer_list<MidiWriter::Note> spam = {
        {96, 20, 0, 480}, {97, 70, 0, 480}, {98, 70, 0, 480}, {99, 70, 0, 480}};
    // The rules decide as much as the velocity: the same three notes are one slide with SliderTile
    // and three long tiles without it. In the two "split" cases with a taken lane, both later
    // notes are written on lane 0 and overlap; the last one keeps it, and the one at 470 moves to
    // lane 3 when the first tile is on 1, or to lane 2 when that is on 3. Velocities 89 and 90 are
    // one step apart, yet give a wavy and a trace tile.
    const struct {
        const char* what;
        ChartRules rules;
        std::initializer_list<MidiWriter::Note> notes;
        const char* shown;
    } cases[] = {
        {"slide", {.SliderTile = true}, slide, "Slide@0:1 "},
        {"slide split", {}, slide, "Multi@0:1 Multi@470:2 Multi@950:3 "},
        {"split, taken lane",
         {},
         {{97, 127, 0, 480}, {96, 127, 470, 1300}, {96, 127, 950, 1200}},
         "Multi@0:1 Multi@470:3 Multi@950:0 "},
        {"split between both ends",
         {},
         {{99, 127, 0, 480}, {96, 127, 470, 1300}, {96, 127, 950, 1200}},
         "Multi@0:3 Multi@470:2 Multi@950:0 "},
        {"split, back on its lane", {}, {{97, 127, 0, 480}, {97, 127, 470, 960}}, "Multi@0:1 "},
        {"all-lane flick", {.kinds = {.AllLaneFlickNote = true}}, flicks, "All_Lane_Flick@0:1 "},
        {"flicks thinned", {.kinds = {.WavyAndFlickNote = true}}, flicks, "Single_Flick@0:1 Single_Flick@0:2 "},
        {"spam", {.kinds = {.SpamNote = true}}, spam, "Spam@0:1 "},
        {"wavy", {.kinds = midi::ChartNoteKinds::All()}, {{96, 89, 0, 480}, {97, 89, 482, 960}}, "Wavy@0:0 "},
        {"trace", {.kinds = midi::ChartNoteKinds::All()}, {{96, 90, 0, 480}, {98, 90, 470, 960}}, "Trace_Tile@0:0 "},
        {"pair", {.Intensity = true}, {{96, 110, 0, 9}}, "Dual_Single@0:2 Dual_Single@0:0 "},
        {"no pairs", {}, {{96, 110, 0, 9}}, "Single@0:0 "},
        {"big", {.BigTile = true}, {{97, 127, 0, 120}, {97, 127, 122, 242}}, "Big_Tile@0:1 "},
        {"no big tiles", {}, {{97, 127, 0, 120}, {97, 127, 122, 242}}, "Multi@0:1 "},
        {"companions",
         {.CompanionTile = true},
         {{85, 120, 0, 960}, {96, 1, 0, 9}, {97, 1, 480, 489}},
         "Single@0:0 Multi@0:1 Single@480:1 "},
    };
    for (const auto& test : cases)
        EXPECT_EQ(Generated(Chart("main2", test.notes), Older(test.rules)).Notes(), test.shown) << test.what;
}

TEST(OlderCharts, OnlyThePlayedPartStays) {
    const MidiWriter chart =
        Chart("main2", {{96, 1, 0, 9}, {97, 1, 1000, 1009}, {98, 1, 2000, 2009}, {99, 1, 4000, 4009}});
    PlainSong song(250);
    // The window is in seconds. With 480 ticks to half a second, the notes come at 0, 1.04, 2.08
    // and 4.17, so the two in the middle stay.
    song.window = {1, 3};
    const Generated part(chart, kOlder, song);
    EXPECT_EQ(part.Notes(), "Single@1000:1 Single@2000:2 ");
    EXPECT_EQ(part.chart->NotesList[0]->timeAppear, 1);
    song.window = {1, 0};  // to the end
    EXPECT_EQ(Generated(chart, kOlder, song).Notes(), "Single@1000:1 Single@2000:2 Single@4000:3 ");
}

TEST(OlderCharts, TutorialsWaitForTheirTiles) {
    const MidiWriter chart = Chart("main2", {{96, 97, 0, 9}, {97, 127, 480, 600}, {97, 127, 602, 722}});
    ChartRules rules{.kinds = midi::ChartNoteKinds::All(), .UseLegacyParser = true, .BigTile = true};
    EXPECT_EQ(Generated(chart, rules).session.music_tut, 3);
    // Once tutorial 3 counts as seen it leaves the list, and 4 alone is left in it. Every
    // Generated has a session of its own, so nothing is carried over from the chart before.
    rules.IsTutorialSeen = [](int tutorial) { return tutorial == 3; };
    const Generated seen(chart, rules);
    EXPECT_EQ(seen.session.music_tut, 0);
    ASSERT_EQ(seen.session.music_tut_list.size(), 1u);
    EXPECT_EQ(seen.session.music_tut_list.front(), 4);
}

TEST(OlderCharts, NoteNumbersAloneTellTheOldestKinds) {
    // All velocities are 1, so the kinds can come from nothing but the numbers and the times.
    // Seven notes give five tiles.
    const auto notes = {MidiWriter::Note{60, 1, 0, 480},
                        {62, 1, 0, 480},
                        {100, 1, 960, 1440},
                        {113, 1, 1920, 2400},
                        {110, 1, 2880, 2900},
                        {121, 1, 3360, 3840},
                        {5, 1, 4000, 4001}};
    const Generated chart(Chart("", notes));
    std::string kinds;
    for (const NotePtr& note : chart.chart->NotesList) kinds += std::string(ToString(note->type)) + " ";
    EXPECT_EQ(kinds, "Dual_Multi Dual_Multi Multi_Sfx Single Companion_Tile ");
    EXPECT_FALSE(chart.chart->SpeedTempo);
    // Latest() speaks of the chart generated last, so it has to be read before the next one is
    // made.
    EXPECT_EQ(ChartFacts::Latest().TickPerTile, 86);

    PlainSong song(250);
    song.beginDistance = 24;
    const Generated near(Chart("", notes), {}, song);
    EXPECT_EQ(near.chart->SpeedTempo, (std::vector<TimedSpeed>{{-1, 240}}));
    EXPECT_EQ(ChartFacts::Latest().TickPerTile, 27);
}

TEST(OlderCharts, ParsersAreCompared) {
    const ChartRules rules{.EnableParseComparision = true, .Intensity = true};
    // With Intensity, the note of velocity 110 becomes a pair for one parser and stays a single
    // note for the other: 3 notes against 2.
    const Generated compared(Chart("main2", {{96, 1, 0, 9}, {97, 110, 480, 489}}).Track("relation"), rules);
    for (const char* part : {"Notes: [A]=2  [B]=3  ✗ Δ+1", "SpeedTempo: [A]=1  [B]=0  ✗ count differs",
                             "Note Diffs (2):", "  #2 only in [B]: type=Dual_Single midiTimeOn=480.00"})
        EXPECT_TRUE(compared.log.Has(part)) << part;

    engine::LogCapture log;
    std::string text;
    // 300 lines of 100 characters make 30000, which are logged as 14000, 14000 and 2000, each part
    // under a heading of its own.
    for (int i = 0; i < 300; i++) text += std::string(99, 'x') + "\n";
    midi::LogChunked(text);
    ASSERT_EQ(log.lines.size(), 3u);
    EXPECT_EQ(log.lines[1].text.size(), 14000 + std::string("[Part 2]\n").size());
}

TEST(OlderCharts, EachDifficultyHasItsPart) {
    // The easy part: a tap, one at the same time, one too soon, a long note, one inside it, and one after it.
    MidiWriter writer;
    writer.Track("")
        .Tempo(0, 500'000)
        .Notes({{72, 1, 0, 40},
                {73, 1, 0, 41},
                {74, 1, 80, 100},
                {75, 1, 480, 960},
                {76, 1, 720, 970},
                {72, 1, 960, 1046},
                {96, 1, 0, 10}});
    const auto notes = [&](Difficulty difficulty) {
        std::string text;
        const auto show = [&](const NoteList& list) {
            for (const NotePtr& note : list) text += std::to_string(note->nodeID) + (note->duration > 0 ? "- " : " ");
        };
        // The callbacks write to a local text that is returned right afterwards, so they have to
        // be called before GenerateNotes() returns.
        MidiNoteGeneratorLegacy().GenerateNotes(writer.Bytes(), PlainSong(250), difficulty,
                                                {.OnComplete = show, .OnError = [&](auto& error) { text = error; }});
        return text;
    };
    const engine::LogCapture quiet;
    // 73 starts together with 72, 74 comes only 80 ticks later and 76 lies within the long 75, so
    // all three go. The second 72 starts at 960, exactly where 75 ends, and stays.
    EXPECT_EQ(notes(Difficulty::Easy), "72 75- 72 ");
    EXPECT_EQ(notes(Difficulty::Advanced), "96 ");
    EXPECT_EQ(notes(Difficulty::SuperHard), "the chart has no notes of this difficulty");
}

/*
 * Hands small charts written in memory straight to MidiNoteParser, with no other parser to step
 * in, and compares the resulting notes. Chart adds the relation track, and Parse reads the bytes
 * back, sorts the tracks by name and returns the finished chart. Notes are compared as text in the
 * form type@tick:lane, and malformed charts come out as ChartError. A beat has 480 ticks, so at a
 * tempo of 500'000 microseconds it lasts half a second.
 */
#include <gtest/gtest.h>

#include "TestCharts.h"
#include "engine/sound/midi/MidiFile.h"
#include "game/charts/midi/ChartError.h"
#include "game/charts/pipeline/MidiNoteParser.h"

using namespace game;
using namespace game::midi;

namespace {

// The relation track is added even though it is empty, because the parser throws without one.
MidiWriter Chart(std::initializer_list<MidiWriter::Note> notes) { return Chart("main2", notes).Track("relation"); }

// The chart's tracks point into `file`, and OnComplete writes to a local by reference, so this
// relies on ParseDataME being finished when it returns.
MidiNoteParserResult Parse(const MidiWriter& writer, const ISongData& song = PlainSong(250),
                           ChartNoteKinds kinds = ChartNoteKinds::All()) {
    engine::MidiFile file(writer.Bytes());
    ChartTracks tracks;
    for (const engine::MidiTrack& track : file.tracks) {
        if (track.name == "main2") tracks.main = &track;
        if (track.name == "support") tracks.support = &track;
        if (track.name == "relation") tracks.relation = &track;
    }
    MidiNoteParserResult result;
    MidiNoteParser parser(MakeMidiParserConfig(kinds));
    parser.ParseDataME(song, file, tracks, {.OnComplete = [&](const auto& chart) { result = chart; }});
    return result;
}

}  // namespace

TEST(ChartPipeline, TileLengthDependsOnTheLastBit) {
    MidiWriter slow, fast;
    slow.Track("").Tempo(0, 500'000).Track("main2").Notes({{96, 1, 0, 240}, {97, 1, 480, 721}}).Track("relation");
    fast.Track("").Tempo(0, 480'000).Track("main2").Notes({{96, 1, 0, 240}}).Track("relation");
    const auto chart = Parse(slow);
    EXPECT_EQ(chart.TickPerTile, 240);
    // One tick more than the slow chart's 240. The exact number is checked because arithmetic that
    // rounds differently would shift it.
    EXPECT_EQ(Parse(fast, PlainSong(240)).TickPerTile, 241);

    // The first note lasts 240 ticks, just one tile, and counts as a tap: its duration is 0, and
    // realDuration keeps the 0.25 s. The second lasts 241 ticks, one more than a tile, and is
    // held.
    const NoteData &tap = *chart.NotesList[0], &held = *chart.NotesList[1];
    EXPECT_EQ(tap.type, NoteDataType::Single);
    EXPECT_EQ(tap.duration, 0);
    EXPECT_FLOAT_EQ(tap.realDuration, 0.25f);
    EXPECT_EQ(held.type, NoteDataType::Multi);
    EXPECT_EQ(held.duration, held.realDuration);
    ASSERT_EQ(chart.SpeedTempo->size(), 1u);
    EXPECT_FLOAT_EQ(chart.SpeedTempo->front().second, 19.2f);
}

TEST(ChartPipeline, OnlyThePlayedPartStays) {
    const MidiWriter chart =
        Chart({{96, 1, 0, 9}, {97, 1, 1000, 1009}, {99, 1, 1000, 1009}, {98, 1, 2000, 2009}, {99, 1, 4000, 4009}});
    PlainSong song(250);
    // The window is in seconds. Ticks 0, 1000, 2000 and 4000 fall at about 0, 1.04, 2.08 and 4.17
    // s, so the first and the last note drop out.
    song.window = {1, 3};
    const auto part = Parse(chart, song);
    EXPECT_EQ(Shown(part), "Single@1000:1 Single@1000:3 Single@2000:2 ");
    // Both notes at tick 1000 open the part, and both get exactly 1, the start of the window,
    // instead of their own 1.04 s.
    for (const int opening : {0, 1}) EXPECT_EQ(part.NotesList[opening]->timeAppearScaleApplied, 1);
}

TEST(ChartPipeline, MarkedPatternsBecomeSpecialNotes) {
    // A note is key, velocity, first tick and last tick, where keys 96 to 99 are lanes 0 to 3. The
    // shown text ends with a space after each note.
    struct Case {
        const char* what;
        std::initializer_list<MidiWriter::Note> notes;
        const char* shown;
    };
    // Velocity marks the pattern, and the neighbouring cases pin its limits. A slide needs an
    // overlap: 6 ticks (474 against 480) will do, 5 will not. A wavy note allows a gap of 5 ticks
    // but not 6, and wants adjacent lanes and equal velocities. Four marked notes at once become
    // one note on lane 1, while three flicks stay three. Strong and spam differ by length alone,
    // 99 ticks against 999. Two notes on the same key and tick count once.
    const Case cases[] = {
        {"all-lane flick", {{96, 97, 0, 99}, {97, 97, 0, 99}, {98, 97, 0, 99}, {99, 97, 0, 99}}, "All_Lane_Flick@0:1 "},
        {"three flicks",
         {{96, 97, 0, 99}, {97, 97, 0, 99}, {98, 97, 0, 99}},
         "Single_Flick@0:0 Single_Flick@0:1 Single_Flick@0:2 "},
        {"strong", {{96, 70, 0, 99}, {97, 70, 0, 99}, {98, 70, 0, 99}, {99, 70, 0, 99}}, "All_Lane_Strong@0:1 "},
        {"spam", {{96, 70, 0, 999}, {97, 70, 0, 999}, {98, 70, 0, 999}, {99, 70, 0, 999}}, "Spam@0:1 "},
        {"slide", {{96, 127, 0, 480}, {97, 127, 474, 960}}, "Slide@0:0 "},
        {"no slide", {{96, 127, 0, 480}, {97, 127, 475, 960}}, "Multi@0:0 Multi@475:1 "},
        {"wavy", {{96, 90, 0, 480}, {97, 90, 485, 960}, {96, 90, 960, 1440}}, "Wavy@0:0 "},
        {"no wavy: a gap", {{96, 90, 0, 480}, {97, 90, 486, 960}}, "Multi@0:0 Multi@486:1 "},
        {"no wavy: two lanes", {{96, 90, 0, 480}, {98, 90, 480, 960}}, "Multi@0:0 Multi@480:2 "},
        {"no wavy: velocities differ", {{96, 90, 0, 480}, {97, 89, 480, 960}}, "Multi@0:0 Multi@480:1 "},
        {"trace", {{96, 89, 0, 480}, {99, 89, 400, 960}}, "Trace_Tile@0:0 "},
        {"no trace", {{96, 89, 0, 480}, {99, 89, 475, 960}}, "Multi@0:0 Multi@475:3 "},
        {"repeated", {{96, 1, 0, 10}, {96, 1, 0, 20}, {97, 1, 480, 500}}, "Single@0:0 Single@480:1 "},
    };
    for (const Case& test : cases) EXPECT_EQ(Shown(Parse(Chart(test.notes))), test.shown) << test.what;
}

TEST(ChartPipeline, GroupsAreThinnedWhereSwitchedOff) {
    const auto chart = Chart({{96, 97, 0, 99},
                              {97, 97, 0, 99},
                              {98, 97, 0, 99},
                              {99, 97, 0, 99},
                              {96, 70, 480, 999},
                              {97, 70, 480, 999},
                              {98, 70, 480, 999},
                              {99, 70, 480, 999}});
    // With no kind switched on, a group of four keeps its middle lanes, 1 and 2. What remains is
    // typed by length: 99 ticks make a Single, 519 a Multi.
    EXPECT_EQ(Shown(Parse(chart, PlainSong(250), {})), "Single@0:1 Single@0:2 Multi@480:1 Multi@480:2 ");
    // Flicks are allowed here but the all-lane flick is not, so the first group is still thinned
    // and its two notes stay flicks.
    EXPECT_EQ(Shown(Parse(chart, PlainSong(250), {.WavyAndFlickNote = true})),
              "Single_Flick@0:1 Single_Flick@0:2 Multi@480:1 Multi@480:2 ");
}

TEST(ChartPipeline, ChainTellsHowToHoldIt) {
    // Each note begins 10 ticks before the one before it ends, so all three join into one slide
    // that starts on lane 0 and moves to lanes 1 and 3.
    const auto chart = Parse(Chart({{96, 127, 0, 480}, {97, 127, 470, 960}, {99, 127, 950, 1440}}));
    ASSERT_EQ(chart.NotesList.size(), 1u);
    const NoteData& slide = *chart.NotesList[0];
    EXPECT_EQ(*slide.segmentLane, (std::vector{1, 3}));
    // Not a plain list of start ticks: the third note starts at 950, but the entry is 970.
    EXPECT_EQ(*slide.segmentMidi, (std::vector{470, 970}));
    EXPECT_EQ(slide.segmentNoteDuration->size(), 3u);
    EXPECT_EQ(slide.midiDuration, 1440);
    // 1440 ticks are three beats of half a second.
    EXPECT_FLOAT_EQ(slide.duration, 1.5f);
    EXPECT_EQ(slide.laneSlider, 3);
}

TEST(ChartPipeline, TemposAndClipsSetTheTimes) {
    MidiWriter writer;
    writer.Track("main2")
        .Tempo(0, 500'000)
        .Tempo(960, 1'000'000)
        .Notes({{96, 1, 0, 10},
                {97, 1, 480, 490},
                {98, 1, 960, 970},
                {99, 1, 1440, 1450},
                {96, 1, 1920, 1930},
                {97, 1, 2400, 2410}});
    writer.Track("relation");
    PlainSong song(250);
    song.clips = {0, 2};
    song.speeds = {1, 2};
    song.clipsScaled = {0, 2};
    // The relation track's name brings the opening speed back at time 0, so the speeds cannot be looked up.
    EXPECT_THROW(Parse(writer, song), ChartError);

    MidiWriter single;
    // The same notes and tempos, but with the relation track ahead of the main one, and this order
    // is accepted.
    single.Track("relation")
        .Track("main2")
        .Tempo(0, 500'000)
        .Tempo(960, 1'000'000)
        .Notes({{96, 1, 0, 10},
                {97, 1, 480, 490},
                {98, 1, 960, 970},
                {99, 1, 1440, 1450},
                {96, 1, 1920, 1930},
                {97, 1, 2400, 2410}});
    const auto chart = Parse(single, song);
    const NoteData& fifth = *chart.NotesList[4];
    // Tick 1920 is four beats in: two of 0.5 s and two of 1 s make 3 s. The second clip starts at
    // 2 s and runs at speed 2, so the scaled time is 2 + (3 - 2) / 2 = 2.5.
    EXPECT_FLOAT_EQ(fifth.timeAppear, 3);
    EXPECT_FLOAT_EQ(fifth.timeAppearScaleApplied, 2.5f);
    std::vector<int> events;
    for (const NotePtr& note : chart.NotesList) events.push_back(note->noteEvent);
    // The notes fall at 0, 0.5, 1, 2, 3 and 4 s. A note without an event holds -1 and uses up no
    // number.
    EXPECT_EQ(events, (std::vector{1, -1, 2, 3, -1, 4}));  // 2 s is the start of the second clip
}

TEST(ChartPipeline, MoodsFollowTheFirstNote) {
    MidiWriter writer = Chart({{96, 1, 480, 490}});
    // These go to the relation track, the last one that Chart opened. Six notes give three moods,
    // so not every note makes an entry.
    writer.Notes({{0, 100, 480, 481},
                  {0, 30, 960, 961},
                  {1, 30, 1440, 1441},
                  {2, 100, 1920, 1921},
                  {6, 10, 2000, 2001},
                  {0, 10, 2400, 2401}});
    const MidiNoteParserResult chart = Parse(writer);
    std::vector<int> moods;
    for (const auto& [time, mood] : *chart.MoodMap) moods.push_back(mood);
    EXPECT_EQ(moods, (std::vector{0, 3, 0}));
}

TEST(ChartPipeline, SupportNotesJoinByTick) {
    MidiWriter writer = Chart({{96, 1, 0, 10}, {97, 1, 960, 970}});
    // Written after the main notes, yet 480 has to land between 0 and 960: the tracks are merged
    // by tick, not appended.
    writer.Track("support").Notes({{98, 1, 480, 490}, {99, 1, 1440, 1450}});
    EXPECT_EQ(Shown(Parse(writer)), "Single@0:0 Single@480:2 Single@960:1 Single@1440:3 ");
}

TEST(ChartPipeline, MalformedChartsThrow) {
    // One fault each: no relation track, no notes, and a note that ends without having begun. The
    // tempo is set in all three, so it cannot be the cause.
    MidiWriter withoutRelation, withoutNotes, withoutStart;
    withoutRelation.Track("main2").Tempo(0, 500'000).Notes({{96, 1, 0, 10}});
    withoutNotes.Track("main2").Tempo(0, 500'000).Track("relation");
    withoutStart.Track("main2").Tempo(0, 500'000).Off(10, 96).Track("relation");
    for (const MidiWriter& writer : {withoutRelation, withoutNotes, withoutStart})
        EXPECT_THROW(Parse(writer), ChartError);
}

#include <fmt/format.h>

#include <fstream>

#include "../TestRun.h"
#include "game/safemode/kit/midi/SafeModeMidiConverter.h"
#include "game/safemode/kit/midi/SafeModeMidiFile.h"
#include "game/safemode/kit/midi/SafeModeMidiParser.h"

namespace game::safemode {
namespace {

using Bytes = std::vector<std::uint8_t>;

void Append(Bytes& to, const Bytes& more) { to.insert(to.end(), more.begin(), more.end()); }
Bytes File(const std::vector<Bytes>& tracks, int division = 480) {
    Bytes file{'M',
               'T',
               'h',
               'd',
               0,
               0,
               0,
               6,
               0,
               1,
               0,
               static_cast<std::uint8_t>(tracks.size()),
               static_cast<std::uint8_t>(division >> 8),
               static_cast<std::uint8_t>(division)};
    for (const Bytes& track : tracks) {
        Append(file, {'M', 'T', 'r', 'k', 0, 0, 0, static_cast<std::uint8_t>(track.size())});
        Append(file, track);
    }
    return file;
}
const Bytes kTempo{0, 0xFF, 0x51, 3, 0x07, 0xA1, 0x20};  // half a second a quarter

struct Midi : TestRun {};

}  // namespace

TEST_F(Midi, ReadsEventsWithTheirFields) {
    Bytes track = kTempo;
    Append(track, {0, 0xC0, 5, 0, 0xC1, 5, 0, 0xC9, 32});              // programs
    Append(track, {0, 0x90, 60, 100, 0, 62, 100, 0x83, 0x60, 60, 0});  // running status; velocity 0 ends a note
    Append(track, {0, 0xE0, 0, 96, 0, 0xB0, 64, 127, 0, 0xFF, 1, 0});  // bend, pedal, an empty text
    Append(track, {0, 0xFF, 0x21, 1, 9, 0, 0xFF, 3, 2, 'u', 'p'});     // a kind nobody knows, a name
    const SafeModeMidiFile file(File({track}, 0x8000 | 25));
    EXPECT_EQ(file.mheader.deltaTicksPerQuarterNote, 25);
    EXPECT_EQ(file.mheader.TimeFormat, MidiTimeFormat::FamesPerSecond);
    const SafeModeMidiTrack& read = file.tracks.at(0);
    EXPECT_EQ(read.programs, (Bytes{0, 5}));
    EXPECT_EQ(read.drumPrograms, (Bytes{0, 32}));
    EXPECT_EQ(read.notesPlayed, 3u);
    EXPECT_EQ(read.trackName, "up");
    EXPECT_EQ(read.totalTime, 480u);
    const auto tempo = file.getAllMidiEventsofType(MidiChannelEvent::None, MidiMetaEvent::Tempo);
    EXPECT_EQ(tempo.at(0)->Parameters[0].Or<std::uint32_t>(0), 500000u);
    const auto off = file.getAllMidiEventsofType(MidiChannelEvent::Note_Off, MidiMetaEvent::None);
    ASSERT_EQ(off.size(), 1u);
    EXPECT_EQ(off[0]->deltaTimeFromStart, 480u);
    const auto bend = file.getAllMidiEventsofType(MidiChannelEvent::Pitch_Bend, MidiMetaEvent::None);
    EXPECT_EQ(bend.at(0)->Parameters[1].Or(0.0), 0.5);
    const auto pedal = file.getAllMidiEventsofType(MidiChannelEvent::Controller, MidiMetaEvent::None);
    EXPECT_EQ(pedal.at(0)->GetControllerType(), ControllerType::DamperPedal);
}

TEST_F(Midi, SaysWhatIsWrongWithAFile) {
    const engine::LogCapture log;
    Bytes cut = File({kTempo, kTempo});
    cut.resize(cut.size() - 3);
    Bytes noTrack = File({kTempo});
    noTrack[14] = 'X';
    const std::pair<Bytes, const char*> cases[] = {
        {{'P', 'N', 'G', 0}, "Not a valid midi file!"},
        {noTrack, "Invalid track!"},
        {cut, "Midi Failed to Load!"},
        {File({{0, 60, 100}}), "Midi Failed to Load!"},
        {File({{0, 0x90, 60, 100, 0, 0xFF, 1, 0, 0, 60, 0}}), "Midi Failed to Load!"},
        {File({{0x80, 0x80, 0x80, 0x80, 0}}), "Midi Failed to Load!"}};
    for (const auto& [bytes, expected] : cases) {
        std::string said;
        const SafeModeMidiFile file(bytes, [&](const std::string& message) { said = message; });
        EXPECT_EQ(said, expected);
        EXPECT_THROW(SafeModeMidiFile{bytes}, std::runtime_error);
    }
}

TEST_F(Midi, CombinesTracksByTime) {
    SafeModeMidiFile file(File({{10, 0x90, 60, 9, 20, 0x80, 60, 0}, {15, 0x91, 62, 9, 15, 0x81, 62, 0}}));
    const SafeModeMidiTrack& all = *file.CombinedTrack();
    std::string order;
    for (const auto& event : all.midiEvents) order += fmt::format("{}+{} ", event->parameter1, event->sampleTime);
    EXPECT_EQ(order, "60+10 62+5 60+15 62+0 ");
    EXPECT_EQ(all.notesPlayed, 2u);
}

TEST_F(Midi, PlacesNotesAndThinsThem) {
    const engine::LogCapture log;
    Bytes track = kTempo;
    const auto press = [&](int delta, std::uint8_t note) {  // at once up again
        Append(track, {static_cast<std::uint8_t>(0x80 | delta >> 7), static_cast<std::uint8_t>(delta & 0x7F), 0x90,
                       note, 127, 0, 0x80, note, 0});
    };
    press(960, 60);
    press(96, 61);   // a tenth of a second later: too close
    press(192, 64);  // on the first one's lane again
    press(240, 63);  // exactly a quarter of a second
    const SafeModeMidiData chart = SafeModeMidiParser::ParseMidiData(File({track}));
    ASSERT_EQ(chart.allNotes.size(), 3u);
    EXPECT_FLOAT_EQ(chart.allNotes[0].timeAppear, 1);
    EXPECT_EQ(chart.allNotes[0].volume, 1);
    EXPECT_NE(chart.allNotes[1].lane, 0);
    EXPECT_EQ(chart.allNotes[1].nodeID, 64);
    EXPECT_EQ(chart.beatsPerMinute, 120);
    EXPECT_TRUE(SafeModeMidiParser::ParseMidiData({}).allNotes.empty());
    EXPECT_TRUE(log.Has("MIDI data is null or empty"));
}

TEST_F(Midi, ConvertsAFolderAndReportsIt) {
    const engine::LogCapture log;
    const std::filesystem::path before = std::filesystem::current_path(), songs = "Assets/Resources/songs";
    std::filesystem::current_path(folder);
    std::filesystem::create_directories(songs);
    std::ofstream(songs / "good.mid") << "MThd";
    std::ofstream(songs / "bad.mid") << "MTh";
    EXPECT_EQ(SafeModeMidiConverter::ConvertAllMidiFilesInResources("songs"), 1);
    EXPECT_TRUE(log.Has("Conversion complete! 1/2 files converted successfully"));
    EXPECT_TRUE(std::filesystem::exists(songs / "good.bytes"));
    const std::string report = SafeModeMidiConverter::GetConversionReportContent("songs");
    EXPECT_NE(report.find("Total Converted: 1"), std::string::npos) << report;
    EXPECT_NE(report.find("good.mid → good.bytes (4 bytes)"), std::string::npos) << report;
    EXPECT_EQ(SafeModeMidiConverter::DeleteAllMidiFiles("songs"), 2);
    std::filesystem::current_path(before);
}

}  // namespace game::safemode

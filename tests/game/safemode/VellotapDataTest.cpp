// What Vellotap reads: its saves, its song sheet, its charts, and what comes from the web.
#include <gtest/gtest.h>

#include <fstream>

#include "VellotapPlay.h"
#include "engine/base/Log.h"
#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "engine/files/Resources.h"
#include "engine/sound/AudioSource.h"
#include "game/safemode/vellotap/audio/MusicPlayer.h"
#include "game/safemode/vellotap/data/BinaryTable.h"
#include "game/safemode/vellotap/data/SongListManager.h"
#include "game/safemode/vellotap/menu/SongItemPresenter.h"
#include "game/safemode/vellotap/menu/SongStart.h"
#include "game/safemode/vellotap/notes/NoteManager.h"

#include "../CannedServer.h"
#include "../TestRun.h"

using namespace game::vellotap;

using VellotapSaves = TestRun;

// Everything goes through the saved file and comes back in a fresh object. The name holds letters
// of more than one byte and the dictionary an empty value, since both are easily lost.
// Social_BonusLogin is never set here, so it must be true from the start and still be true after
// loading.
TEST_F(VellotapSaves, KeepEveryFieldUnderItsName) {
    PlayerData player;
    player.IsDoneTutorial = true;
    player.SessionDuration = 2.5f;
    player.UserName = "Ünï";
    player.listSongPlayed = {"ode-to-joy", "habanera"};
    player.dictionary = {{"a", "1"}, {"b", ""}};
    player.Save();
    GlobalData settings;
    settings.VolumeSfx = 0.3f;
    settings.Save();

    PlayerData read;
    PlayerData::Load(read);
    EXPECT_TRUE(read.IsDoneTutorial && read.Social_BonusLogin);
    EXPECT_EQ(read.SessionDuration, 2.5f);
    EXPECT_EQ(read.UserName, player.UserName);
    EXPECT_EQ(read.listSongPlayed, player.listSongPlayed);
    EXPECT_EQ(read.dictionary, player.dictionary);
    GlobalData::Load(settings);
    EXPECT_EQ(settings.VolumeSfx, 0.3f);
}

TEST_F(VellotapSaves, ADamagedOneGivesWhatCameBefore) {
    PlayerData player;
    player.Currency = 7;
    player.IsDoneTutorial = true;
    player.listSongPlayed = {"habanera"};
    const std::string file = BinaryTable::Of(engine::TypeOf<PlayerData>(), &player).Write();
    // Lengths run 0, 7, 14 and so on, each shorter than the file, so every one of these cuts has
    // to be reported as damage, the empty text included.
    for (std::size_t length = 0; length < file.size(); length += 7) {  // cut anywhere
        const auto [table, damage] = BinaryTable::Read(file.substr(0, length));
        EXPECT_FALSE(damage.empty()) << length;
    }
    // XOR with 0x55 flips four bits, so the chosen byte always differs from the true one. Nothing
    // is expected of the values; reading and filling in just have to get through whatever comes
    // out.
    for (std::size_t at = 0; at < file.size(); at += 3) {  // no byte of it may bring the game down
        std::string wrong = file;
        wrong[at] = static_cast<char>(wrong[at] ^ 0x55);
        PlayerData read;
        BinaryTable::Read(wrong).table.FillIn(engine::TypeOf<PlayerData>(), &read);
    }
    // The capture has to exist before the load, or the reason for the failure would not be found
    // in it.
    const engine::LogCapture log;
    // Only the last 40 bytes are missing. Currency and IsDoneTutorial lie before the cut, so both
    // must survive although the load as a whole reports a failure.
    engine::TheDataFolder().Write("PlayerData.data", file.substr(0, file.size() - 40));
    PlayerData read;
    PlayerData::Load(read);
    EXPECT_EQ(read.Currency, 7);
    EXPECT_TRUE(read.IsDoneTutorial);
    EXPECT_TRUE(log.Has("Failed to Deserialize. Reason: "));
    // Cleared first, so that the 7 checked next can only come from the file.
    read = {};
    PlayerData::Load(read);  // what could be read was saved anew
    EXPECT_EQ(read.Currency, 7);
    // An empty file and a JSON text are no tables at all, so nothing can be rescued. The object
    // still holds 7 from the load before; the 0 shows that loading resets it instead of leaving
    // old values in place.
    for (const std::string_view other : {std::string_view(), std::string_view("{ \"a\": 1 }")}) {
        engine::TheDataFolder().Write("PlayerData.data", std::string(other));
        PlayerData::Load(read);
        EXPECT_EQ(read.Currency, 0);
    }
}

TEST_F(VellotapSaves, ADamagedByteLosesNothing) {
    engine::TheDataFolder().Lock();
    const engine::LogCapture log;
    PlayerData player;
    // Two saves, 499 and then 500, each flushed so that they reach the disk one after the other
    // and are not merged into one write. The loop leaves 501 in the object, which is never saved.
    for (player.Currency = 499; player.Currency <= 500; ++player.Currency) {
        player.Save();
        engine::TheFileWriter().Flush();
    }
    // Opening for both reading and writing keeps the content, so just the first byte is replaced.
    // With out alone the file would be emptied, which is another kind of damage.
    std::fstream(folder + "/PlayerData.data", std::ios::in | std::ios::out) << '?';
    PlayerData read;
    PlayerData::Load(read);
    // It has to be the newest save that returns; 499 would mean that the last one was lost.
    EXPECT_EQ(read.Currency, 500);
}

// The file may hold a value of another type than the field has. The number 5 becomes 5.0, true
// becomes the text "True" and the text "False" becomes false. A list cannot become a bool, so
// IsMusicOn stays true as it was, and an entry without a field, like "Nobody", is passed over.
TEST_F(VellotapSaves, ValuesOfAnotherKindAreConverted) {
    BinaryTable table;
    table.entries = {{"VolumeSfx", std::int64_t{5}},
                     {"LanguageID", true},
                     {"EnableSfx", std::string("False")},
                     {"IsMusicOn", BinaryTable::List{"?"}},
                     {"Nobody", 1.0}};
    GlobalData read;
    BinaryTable::Read(table.Write()).table.FillIn(engine::TypeOf<GlobalData>(), &read);
    EXPECT_EQ(read.VolumeSfx, 5.0f);
    EXPECT_EQ(read.LanguageID, "True");
    EXPECT_FALSE(read.EnableSfx);
    EXPECT_TRUE(read.IsMusicOn);
}

// Row a is whole. Row b has a word in its sixth column where a number belongs, row c stops after
// three columns, and the blank line is no song, so only a and d remain. Rows are counted from the
// heading: heading 1, a 2, b 3, which is the number in the log. Lines end in both ways, and "dark"
// must come out without a carriage return.
TEST(VellotapSongs, ABadRowCostsThatSongOnly) {
    const engine::LogCapture log;
    const auto songs = SongListManager::ParseTSV(
        "id\ttitle\t...\r\n"
        "a\tA\tX\tmidi\tmp3\t1\t4.5\tcover\teasy\tpreview\tdark\r\n"
        "b\tB\tX\tmidi\tmp3\tone\t4\t\t\t\t\n"
        "c\tC\tX\n\n"
        "d\tD\tX\tmidi\tmp3\t-1\t4\tcover\teasy\t\t\n");
    ASSERT_EQ(songs.size(), 2);
    EXPECT_EQ(songs[0]->MidiUrl, "midi");
    EXPECT_EQ(songs[0]->Mp3Url, "mp3");
    EXPECT_EQ(songs[0]->Speed, 4.5f);
    EXPECT_EQ(songs[0]->ThemeID, "dark");
    EXPECT_EQ(songs[1]->Id, "d");
    EXPECT_TRUE(log.Has("row 3 of the song sheet"));
}

using VellotapCharts = TestRun;

TEST_F(VellotapCharts, NumbersAndVelocitiesSayWhatANoteIs) {
    const auto entry = [](float start, int number, int velocity, float duration = 0.1f) {
        NoteEntry note;
        note.StartTime = start;
        note.NoteNumber = number;
        note.Velocity = velocity;
        note.Duration = duration;
        return note;
    };
    // Thirteen entries give ten notes. Number 60 gives none. The 96 at 2 and the 95 at 2.001 are
    // so close that they become one automatic left note, and the two 97s at 3 become one double. A
    // length of 0.5 is still a single note, 0.51 is a long one.
    const std::vector<NoteEntry> notes{
        entry(1, 60, 5),  entry(2, 96, 1),       entry(2.001f, 95, 1),   entry(3, 96, 1),  entry(3, 97, 1),
        entry(3, 97, 10), entry(4, 98, 1, 0.5f), entry(5, 97, 1, 0.51f), entry(6, 97, 50), entry(7, 97, 100, 2),
        entry(15, 96, 1), entry(16, 96, 1, 1),   entry(20, 97, 1)};
    // The note at 15 comes after two markers and bends; the long one at 16 stays straight all the
    // same. The marker at 20 already counts for the note at 20.
    std::vector<NoteMarker> markers(3);
    markers[0].StartTime = 10, markers[0].Pitch = "C#1";
    markers[1].StartTime = 12, markers[1].Pitch = "E1";
    markers[2].StartTime = 20, markers[2].Pitch = "D1";
    std::string sketch;
    // Each note is written as its lane, the first letter of its type, "!" if it is automatic, and
    // the number of its curve if it is not straight. A single comparison then covers order, count
    // and kind.
    for (const NoteRef& note : MidiParser::ParseNotes(notes, markers, true)) {
        sketch += note->lane == NoteLane::Left ? "L" : "R";
        sketch += engine::KeyToText(note->type).substr(0, 1) + (note->isAuto ? "!" : "");
        if (note->bezierType != BezierType::Straight) sketch += std::to_string(static_cast<int>(note->bezierType));
        sketch += " ";
    }
    EXPECT_EQ(sketch, "LS! LS RD RS! RL RS RR LS0 LL RS1 ");
    EXPECT_EQ(MidiParser::noteSignal().size(), 1);
    for (const NoteRef& note : MidiParser::ParseNotes(notes, markers, false))
        EXPECT_EQ(note->bezierType, BezierType::Straight);
}

// ---------------------------------------------------------------- from the web
namespace {

// The base has already set up the host and its folder when this constructor runs, so the save can
// be written there. It must be written before the game opens, because a player who has done the
// tutorial is expected to land on the song list.
struct AtHome : VellotapPlay {
    AtHome() {
        engine::TheDataFolder().Write("PlayerData.data", [] {
            PlayerData player;
            player.IsDoneTutorial = true;
            return BinaryTable::Of(engine::TypeOf<PlayerData>(), &player).Write();
        }());
        game::safemode::SmallGames::Open("vellotap");
        EXPECT_TRUE(Until([] { return IsOpen(SafeModeSceneName::SafeMode_Vellotap_Home); }));
        host.RunFor(0.5);
    }
};

}  // namespace

TEST(VellotapWeb, ASongThatCannotBeHadKeepsThePlayerOnTheList) {
    AtHome game;
    const std::string folder = game.data.path + "/";
    std::ofstream(folder + "empty.mid");
    // The bytes contain zeros, which would end an ordinary text at once, so the length of 18 is
    // given; it takes in the closing zero of the literal too. The file stops where the content of
    // the track should begin.
    std::ofstream(folder + "cut.mid") << "MThd" << std::string("\0\0\0\6\0\1\0\1\1\0MTrk\0\0\2", 18);
    std::ofstream(folder + "picture.mid") << "\x89PNG\r\n";
    const SongRef good = SongListManager::SongList()->front();
    for (const std::string chart : {"empty.mid", "cut.mid", "picture.mid", "none.mid"}) {
        // A copy, so that the song in the shared list keeps its own chart. All but the id and the
        // chart's address is as in a song that works, and the id of its own lets HasPlayed be
        // asked for this attempt alone.
        const auto song = std::make_shared<SongData>(*good);
        song->Id = chart;
        song->MidiUrl = "file://" + folder + chart;
        const engine::Task<bool> start = StartSong(song);
        ASSERT_TRUE(game.Until([&] { return start.Done(); }));
        EXPECT_FALSE(start.Result()) << chart;
        EXPECT_FALSE(ThePlayer().HasPlayed(chart));
    }
    // Now the chart is good and the music is no sound file. That has to stop the start just as
    // well.
    const auto silent = std::make_shared<SongData>(*good);
    silent->Mp3Url = "file://" + folder + "picture.mid";
    const engine::Task<bool> start = StartSong(silent);
    ASSERT_TRUE(game.Until([&] { return start.Done(); }));
    EXPECT_FALSE(start.Result());
    // Another second, so that a change of scene that comes late would still be noticed.
    game.host.RunFor(1);
    EXPECT_TRUE(VellotapPlay::IsOpen(SafeModeSceneName::SafeMode_Vellotap_Home));
}

TEST(VellotapWeb, AChartThatArrivesLateIsNotTakenForTheNextSongs) {
    AtHome game;
    CannedServer& server = CannedServer::Install([](const engine::Exchange&) { return CannedServer::Reply{0, ""}; });
    NoteManager& charts = NoteManager::Instance();
    const auto chart = [](const std::string& song) {
        return engine::TheResources().Read("cached_songs/" + song + ".vellotap", ".mid").value();
    };
    const engine::Task<bool> first = charts.LoadNotesFromUrlAsync("https://api.noctavia.example/canon.mid");
    const engine::Task<bool> second = charts.LoadNotesFromUrlAsync("https://api.noctavia.example/ode.mid");
    // Both requests have to be out before either is answered. They are then answered in reverse
    // order, the second song first.
    ASSERT_TRUE(game.Until([&] { return server.asked.size() == 2; }));
    engine::AnswerExchange(*server.asked[1], 200, chart("ode-to-joy"));
    ASSERT_TRUE(game.Until([&] { return second.Done(); }));
    EXPECT_TRUE(second.Result());
    // Kept to compare with later, when the first song's chart comes in.
    const MidiParser::Notes notes = charts.GetNotes();
    engine::AnswerExchange(*server.asked[0], 200, chart("canon-in-d"));
    ASSERT_TRUE(game.Until([&] { return first.Done(); }));
    // The first load was answered with 200 and a proper chart, yet it reports failure, because a
    // newer load has taken its place.
    EXPECT_FALSE(first.Result());
    EXPECT_EQ(charts.GetNotes(), notes);
}

TEST(VellotapWeb, OnlyTheLastPreviewIsHeard) {
    AtHome game;
    const auto cards = engine::TheWorld().FindAll<SongItemView>();
    ASSERT_GT(cards.size(), 2);
    // No frame passes between the two clicks, so the second comes before the first preview has had
    // time to start.
    cards[0]->_btnPreview->Click();
    cards[1]->_btnPreview->Click();
    game.host.RunFor(1);
    const auto isPlaying = [&](std::size_t i) {
        return cards[i]->_dictStatePreview.at(StatePreview::Playing)->OwnActive();
    };
    EXPECT_FALSE(isPlaying(0));
    EXPECT_TRUE(isPlaying(1));
    EXPECT_EQ(MusicPlayer::Instance()._musicSource->GetClip()->name, "canon-in-d.ogg");
    EXPECT_TRUE(MusicPlayer::Instance()._musicSource->Playing());
    // A second click on the card that is playing ends its preview, and the music source goes over
    // to another clip.
    cards[1]->_btnPreview->Click();
    game.host.RunFor(1);
    EXPECT_FALSE(isPlaying(1));
    EXPECT_NE(MusicPlayer::Instance()._musicSource->GetClip()->name, "canon-in-d.ogg");
}

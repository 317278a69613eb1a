#include "../CannedServer.h"
#include "../TestRun.h"
#include "engine/draw/Sprite.h"
#include "engine/host/Device.h"
#include "engine/host/Host.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "game/safemode/quillarc/chart/SafeModeMidiParser.h"
#include "game/safemode/quillarc/downloads/ResourceLoaderManager.h"
#include "game/safemode/quillarc/events/EventManager.h"
#include "game/safemode/quillarc/flow/GlobalService.h"
#include "game/safemode/quillarc/flow/SafeModeTest.h"
#include "game/safemode/quillarc/play/Block.h"
#include "game/safemode/quillarc/play/BlockManager.h"
#include "game/safemode/quillarc/play/GameController.h"
#include "game/safemode/quillarc/play/GunController.h"
#include "game/safemode/quillarc/songs/LevelLoader.h"
#include "game/safemode/quillarc/songs/SongDataHandle.h"
#include "game/safemode/quillarc/songs/SongListLoader.h"
#include "game/safemode/quillarc/sound/AudioManager.h"

namespace game::quillarc {
namespace {

using Bytes = std::vector<std::uint8_t>;

// One track with a note of a twentieth of a second at each tick; 480 a quarter, half a second a quarter.
Bytes Chart(int notes, Bytes tempo = {7, 0xA1, 0x20}, std::uint8_t ticks = 0xE0) {
    Bytes track{0, 0xFF, 0x51, 3};
    track.insert(track.end(), tempo.begin(), tempo.end());
    for (int i = 0; i < notes; ++i) {
        const Bytes note{0x84, 0x00, 0x90, 60, 100, 48, 0x80, 60, 0};
        track.insert(track.end(), note.begin(), note.end());
    }
    Bytes file{'M', 'T', 'h', 'd', 0, 0, 0, 6, 0, 0, 0, 1, static_cast<std::uint8_t>(ticks ? 1 : 0), ticks};
    const Bytes head{'M', 'T', 'r', 'k', 0, 0, 0, static_cast<std::uint8_t>(track.size())};
    file.insert(file.end(), head.begin(), head.end());
    file.insert(file.end(), track.begin(), track.end());
    return file;
}

std::vector<int> LanesAfter(float gap) {
    SafeModeMidiData chart;
    for (int i = 0; i < 10; ++i) {
        auto note = std::make_shared<SafeModeNoteData>();
        note->timeAppear = static_cast<float>(i) * gap;
        note->lane = 0;
        chart.allNotes.push_back(note);
    }
    SafeModeMidiParser::MergeCloseNotesIntoSameLane(chart, 0.5f);
    std::vector<int> lanes;
    for (const NoteRef& note : chart.allNotes) lanes.push_back(note->lane);
    return lanes;
}

struct Quillarc : TestRun {
    engine::LogCapture log;
};

struct QuillarcPlay : testing::Test {
    engine::LogCapture log;
    engine::Host host{{.headless = true, .scene = "quillarc/SafeMode_Quillarc_Gameplay"}};
};

}  // namespace

TEST_F(Quillarc, LanesFollowFromTheTimingOfNotes) {
    EXPECT_EQ(LanesAfter(0.3f), (std::vector<int>{0, 0, 0, 0, 0, 1, 1, 1, 1, 1}));
    EXPECT_EQ(LanesAfter(0.6f), (std::vector<int>{0, 1, 2, 3, 0, 1, 2, 3, 0, 1}));
    const std::vector<int> far = LanesAfter(1);
    EXPECT_EQ(std::ranges::adjacent_find(far), far.end());
}

TEST_F(Quillarc, DamagedChartsHaveNoNotes) {
    EXPECT_EQ(SafeModeMidiParser::ParseMidiData(Chart(8))->allNotes.size(), 8u);
    Bytes cut = Chart(8);
    cut.resize(cut.size() - 20);
    for (const Bytes& damaged : {Bytes{}, cut, Chart(8, {0, 0, 0}), Chart(8, {7, 0xA1, 0x20}, 0)}) {
        EXPECT_TRUE(SafeModeMidiParser::ParseMidiData(damaged)->allNotes.empty());
    }
    EXPECT_TRUE(log.Has("SafeModeMidiParser: Error parsing MIDI data: "));
}

TEST_F(Quillarc, EventsHaveListenersOfOneTypeAndCallThemInOrder) {
    std::string heard;
    const EventManager::ListenerTo<int> one = [&](const int& n) { heard += "a" + std::to_string(n); };
    EventManager::Subscribe<int>(GameEvent::PlaySong, one);
    EventManager::Subscribe<int>(GameEvent::PlaySong, [&](const int&) { heard += "b"; });
    EventManager::Subscribe<int>(GameEvent::PlaySong, one);
    EXPECT_THROW(EventManager::Subscribe<float>(GameEvent::PlaySong, [](const float&) {}), std::invalid_argument);
    EventManager::Unsubscribe<int>(GameEvent::PlaySong, one);  // the last one goes
    EventManager::Publish(GameEvent::PlaySong, 7);
    EventManager::Publish(GameEvent::PlaySong, 7.0f);
    EventManager::Publish(GameEvent::PlaySong);
    EXPECT_EQ(heard, "a7b");
}

TEST_F(Quillarc, SongTablesAreReadByTheirColumns) {
    const SongList songs =  // among them notes, in columns without a name or with that of another
        SongListLoader::Read(" ID \tid\t\tgenre\t\tID\tSongName\r\n1\tx\t!\tPop\t?\t7\t Star \tmore\r\n\r\n2\n");
    ASSERT_EQ(songs.size(), 2u);
    EXPECT_EQ(songs[0]->id, "1");
    EXPECT_EQ(songs[0]->songName, " Star ");
    EXPECT_EQ(songs[1]->id, "2");
    EXPECT_EQ(songs[1]->genre, "");
    EXPECT_TRUE(SongListLoader::Read("ID\tSongName\n").empty());
}

TEST_F(Quillarc, DownloadsTryAgainAndStayAsFiles) {
    int failures = 2;
    const Bytes chart = Chart(8);
    CannedServer& server = CannedServer::Install([&](const engine::Exchange&) -> CannedServer::Reply {
        return failures-- > 0 ? CannedServer::Reply{500, ""} : CannedServer::Reply{200, {chart.begin(), chart.end()}};
    });
    const auto song = std::make_shared<SongInfo>(SongInfo{
        .id = "../12", .urlNoteData = "https://api.noctavia.example/My%20Song+\"Mix.mid", .versionNoteData = 2.7f});
    EXPECT_EQ(SongDataHandle::GetNoteDataFileName(*song), "Downloads/quillarc/2_.._12_My20Song_Mix.mid");
    auto& handle = engine::Create("handle").Add<SongDataHandle>();
    const auto first = handle.LoadNoteDataAsync(song);
    Frames(400);
    ASSERT_TRUE(first.Done());
    EXPECT_EQ(first.Result(), chart);
    EXPECT_EQ(server.asked.size(), 3u);

    engine::TheDevice().network = engine::Network::None;
    const auto kept = handle.LoadNoteDataAsync(song);
    Frames(2);
    EXPECT_EQ(kept.Result(), chart);
    handle.ForgetNoteData(*song);
    const auto lost = handle.LoadNoteDataAsync(song);
    Frames(2);
    EXPECT_TRUE(lost.Failed());
    EXPECT_TRUE(log.Has("Failed to load note data: No internet connection"));
}

TEST_F(Quillarc, PicturesShareADownloadAndAllWhoWaitAreAnswered) {
    const std::vector<std::uint8_t> png = engine::Pixels(200, 100).Png();
    CannedServer& server = CannedServer::Install([&](const engine::Exchange& asked) -> CannedServer::Reply {
        return asked.url.ends_with("wide.png") ? CannedServer::Reply{200, {png.begin(), png.end()}}
                                               : CannedServer::Reply{500, ""};
    });
    ResourceLoaderManager& manager = ResourceLoaderManager::Instance();
    std::vector<engine::Rect> shown;
    int absent = 0;
    const auto show = [&](engine::Ref<engine::Sprite> sprite) {
        if (sprite) shown.push_back(sprite->PixelRect());
        else ++absent;
    };
    const std::string wide = "https://api.noctavia.example/wide.png", lost = "https://api.noctavia.example/lost.png";
    manager.DownloadSprite(wide, show);
    manager.DownloadSprite(wide, show);
    Frames(30);
    EXPECT_EQ(server.asked.size(), 1u);
    ASSERT_EQ(shown.size(), 2u);
    EXPECT_EQ(shown[1], (engine::Rect{50, 0, 100, 100}));
    manager.DownloadSprite(lost, show);
    manager.DownloadSprite(lost, show);
    Frames(120);
    EXPECT_EQ(absent, 2);
    EXPECT_EQ(server.asked.size(), 5u);  // tried again three times

    int told = 0, last = -1;
    DownloadFileUtil::Instance().OnDownloadFile2(
        lost, [&](WWWRef answer, int attempt) { last = answer ? -1 : attempt; }, nullptr, 5, 1, 0,
        [&](int, const std::string&) { ++told; });
    Frames(200);
    EXPECT_EQ(last, 1);
    EXPECT_EQ(told, 1);
}

TEST_F(Quillarc, ResultsKeepTheirBestAndDamagedOnesBeginAnew) {
    UserData& data = GlobalService::userData();
    data.SetResultSong("1", {.score = 50, .star = 1});
    data.SetResultSong("1", {.score = 40, .star = 2});
    GlobalService::UpdateDiamond();
    NextRun();
    EXPECT_EQ(GlobalService::userData().GetScore("1"), 50);
    EXPECT_EQ(GlobalService::userData().GetStars("1"), 2);
    EXPECT_EQ(GlobalService::Diamond(), 1);
    engine::TheDataFolder().Write("userdata.json", "{ \"results\": [");
    EXPECT_EQ(UserDataManager::Load().diamond, 0);
    EXPECT_FALSE(engine::TheDataFolder().Has("userdata.json"));
}

TEST_F(Quillarc, StarsNeedTheirPartOfTheNotes) {
    const std::pair<int, int> plays[] = {{45, 3}, {44, 2}, {30, 2}, {29, 1}, {15, 1}, {14, 0}};
    for (const auto& [hits, stars] : plays) EXPECT_EQ(GameController::CalculateStars(hits, 50), stars) << hits;
    EXPECT_EQ(GameController::CalculateStars(0, 0), 0);
}

TEST_F(QuillarcPlay, AQuillHitsAFifthOfASecondAfterItsNoteAndLeavingEndsTheMusic) {
    std::vector<double> shots, delays;
    EventManager::SubscribeNoteTrigger([&](const SafeModeNoteData&) { shots.push_back(engine::TheClock().time); });
    EventManager::SubscribeBlockOnCollision(
        [&](const CollisionEvent&) { delays.push_back(engine::TheClock().time - shots.at(delays.size())); });
    host.RunFor(20);
    ASSERT_GT(delays.size(), 5u);
    const auto [least, most] = std::ranges::minmax(delays);
    EXPECT_NEAR(least, 0.22, 0.018);
    EXPECT_NEAR(most, 0.22, 0.018);

    EXPECT_TRUE(AudioManager::Instance()->IsMusicPlaying());
    GlobalService::ChangeScene(safemode::SafeModeSceneName::SafeMode_Quillarc_Home);
    host.RunFor(1);
    EXPECT_TRUE(engine::TheScenes().Find("quillarc/SafeMode_Quillarc_Home"));
    EXPECT_FALSE(AudioManager::Instance()->IsMusicPlaying());
}

TEST_F(QuillarcPlay, TheNextThumbOnTheBoatTakesOverWhenTheFirstOneLifts) {
    using Is = engine::FingerSource::Is;
    const engine::FingerSource first{Is::Script, 1}, second{Is::Script, 2};
    engine::Input& input = engine::TheInput();
    const engine::Entity& gun = engine::TheWorld().FindAny<GunController>()->Owner();
    const auto slides = [&](const engine::FingerSource& finger, float to) {
        input.ReportMove(finger, {to, 400});
        const float before = gun.Position().x;
        host.RunFor(1);
        return gun.Position().x - before;
    };
    input.ReportDown(first, {500, 400});
    input.ReportDown(second, {300, 400});
    host.RunFor(0.1);
    const float way = slides(first, 700);
    EXPECT_GT(way, 0.5f);
    EXPECT_NEAR(slides(second, 400), 0, 1e-3f);
    input.ReportUp(first);
    host.RunFor(0.1);
    EXPECT_NEAR(gun.Position().x, way, 1e-3f);  // from where it is
    EXPECT_NEAR(slides(second, 200), -way, 1e-3f);
}

TEST_F(QuillarcPlay, AnotherSongInARunningGameHasItsFullTime) {
    int loaded = 0;
    EventManager::Subscribe<SongDataRef>(GameEvent::LoadSongComplete, [&](const SongDataRef&) { ++loaded; });
    host.RunFor(10);
    EXPECT_GT(GameController::CurrentTimeGlobal(), 5);
    engine::TheWorld().FindAny<SafeModeTest>()->LoadTestSong();
    for (int i = 0; i < 600 && loaded < 2; ++i) host.Step();
    ASSERT_EQ(loaded, 2);
    host.Step();
    EXPECT_LT(GameController::CurrentTimeGlobal(), 0.1f);
}

TEST_F(QuillarcPlay, ABrokenRowMakesRoomForANewOneAndBreaksOnce) {
    const auto& wall = *engine::TheWorld().FindAny<BlockManager>();
    for (int i = 0; i < 1000 && wall.Rows().empty(); ++i) host.Step();  // later, a shot might have broken a row
    ASSERT_EQ(wall.Rows().size(), 2u);
    const float lower = wall.Rows()[0].blocks[0]->Owner().Position().y;
    const engine::Ref<Block> above = wall.Rows()[1].blocks[2];
    EventManager::PublishBlockBreak({.lane = 3, .indexRow = 0});
    EventManager::PublishBlockBreak({.lane = 4, .indexRow = 0});  // a second quill in the same moment
    host.RunFor(0.5);
    EXPECT_EQ(wall.Rows().size(), 3u);
    EXPECT_NEAR(above->Owner().Position().y, lower, 1e-4f);
    const float side = GameController::LaneWidth();
    EXPECT_NEAR(wall.Rows()[2].blocks[5]->Owner().Position().y, lower + side, 1e-4f);
}

// An upgrade of a hundred steps is certain.
TEST_F(QuillarcPlay, AnUpgradedQuillTakesAsManyLightsAsItSays) {
    GlobalService::UserData_SetUpgradeLevel(3, 100);
    const auto& wall = *engine::TheWorld().FindAny<BlockManager>();
    for (int i = 0; i < 1000 && wall.Rows().empty(); ++i) host.Step();
    for (const RowBlock& row : wall.Rows()) {
        for (const engine::Ref<Block>& block : row.blocks) block->SetUp(6);
    }
    const int lights = GlobalService::Diamond();
    int hits = 0;
    EventManager::SubscribeBlockOnCollision([&](const CollisionEvent&) { ++hits; });
    for (int i = 0; i < 1000 && hits == 0; ++i) host.Step();
    host.Step();
    EXPECT_EQ(GlobalService::Diamond(), lights + 3);
}

// The pool makes the new row of what has just been broken.
TEST_F(QuillarcPlay, AnUpgradedQuillThatBreaksAGlassLeavesTheNewRowAlone) {
    GlobalService::UserData_SetUpgradeLevel(3, 100);
    const auto& wall = *engine::TheWorld().FindAny<BlockManager>();
    for (int i = 0; i < 1000 && wall.Rows().empty(); ++i) host.Step();
    const int lights = GlobalService::Diamond();
    for (std::size_t rows = 2; rows < 12; ++rows) {
        for (const engine::Ref<Block>& block : wall.Rows()[rows - 2].blocks) block->SetUp(1);
        for (int i = 0; i < 300 && wall.Rows().size() == rows; ++i) host.Step();
        ASSERT_EQ(wall.Rows().size(), rows + 1);
        for (const engine::Ref<Block>& block : wall.Rows()[rows].blocks) {
            EXPECT_TRUE(block->IsTarget() ? block->Hp() > 0 : block->Hp() == 999) << block->Hp();
        }
    }
    EXPECT_EQ(GlobalService::Diamond(), lights) << "glass that bears one hit has no light";
}

}  // namespace game::quillarc

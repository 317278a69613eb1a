#include "../TestRun.h"
#include "engine/files/FileWriter.h"
#include "engine/files/Preferences.h"
#include "game/assets/files/Encryption.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/config/ConfigManager.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/result/MultiplierSystem.h"
#include "game/songs/ConfigSongDataItem.h"

using namespace game;

namespace {

struct Profile : TestRun {
    static constexpr std::int64_t kHour = engine::TimeSpan::kHour;
    Profile() { Begin(); }
    void Begin() {
        engine::TheClock().utcTicks = [this] { return now.ticks; };
        engine::TheClock().zoneTicks = [](std::int64_t) { return 7 * kHour; };
    }
    void NextRun() {
        TestRun::NextRun();
        Begin();
    }
    static PlayerDataService& Service() { return PlayerDataService::Instance(); }
    static PlayerDataModel& Player() { return Service().GetPlayerData(); }
    static std::string File() { return GenericSaveLoad::GetStringFromFile("ProfileService"); }
    engine::DateTime now = engine::DateTime::Of(2026, 12, 18, 3, 0, 0, engine::DateKind::Utc);
};

TEST_F(Profile, IsSavedAfterTwoSecondsAndComesBackWhole) {
    EXPECT_EQ(Player().level, 1);
    EXPECT_TRUE(Service().IsNewUser());
    Player().SetCoin(70);
    Player().last_song_played_id = "7";
    Player().listSongPlayed.push_back({7, "sun", 12});
    Player().ActivateNoInterAds(10);
    Player().SyncLocalData().CountVideoAdsSongUnlock()->SetVideoWatched(5);
    for (const char* id : {"moon", "sun"}) Player().UpdateSongDataScore(0, 0, 2, 500, false, id);
    Player().UpdateSongDataScore(7, 1, 3, 900, false, "");
    Frames(60);
    EXPECT_EQ(File(), "");
    Service().Save();
    Frames(90);
    const std::string saved = File();
    EXPECT_NE(saved.find("\"coin\":70"), saved.npos);
    EXPECT_EQ(saved.find("last_song_played_id\""), saved.npos);

    NextRun();
    EXPECT_EQ(Player().coin, 70);
    EXPECT_FALSE(Service().IsNewUser());
    EXPECT_EQ(Player().SongData().begin()->first, "moon");
    EXPECT_TRUE(Player().IsNoInterAdsActive());
    Service().ForceSave(true);
    EXPECT_EQ(File(), saved);
    Service().ForceSaveButNotNeedSync();
    EXPECT_EQ(engine::TheDataFolder().Read("ProfileService")->front(), '{');
    NextRun();
    EXPECT_EQ(Player().coin, 70);
}

TEST_F(Profile, OlderFilesAreUnderstood) {
    engine::TheDataFolder().Write("ProfileService", R"({"song_data": [{"Key": "5", "Value": {"id": 5, "star": 2}},
        {"Key": "6", "Value": null}], "last_song_played_id": "12", "elo_system": 40, "what": [1]})");
    EXPECT_EQ(Player().GetPlayerSongData("5")->star, 2);
    EXPECT_EQ(Player().PlayerSongCount(), 1);
    EXPECT_EQ(Player().LastSongPlayNewID(), SongIds(12, ""));
    EXPECT_EQ(Player().Elo_system(), 100);
}

// Whatever cannot be read is kept beside the new profile.
TEST_F(Profile, DamagedFilesAreSetAside) {
    for (const char* damaged : {"no json", "{\"coin\": 70, \"ruby\":", "{\"coin\": [1]}"}) {
        engine::TheDataFolder().Write("ProfileService", damaged);
        EXPECT_EQ(Player().coin, 0);
        EXPECT_TRUE(Service().IsNewUser());
        Service().ForceSave(true);
        NextRun();
    }
    EXPECT_EQ(engine::TheDataFolder().Read("ProfileService.unreadable"), "no json");
    EXPECT_TRUE(engine::TheDataFolder().Has("ProfileService.unreadable3"));
}

TEST_F(Profile, PlaysRaiseWhatWasReached) {
    const auto first = Player().UpdateSongDataScore(7, 1, 3, 900, false, "");
    EXPECT_TRUE(first.IsNewHighScore && first.NewStar == 3 && first.NewCrown == 1 && first.RepeatedStar == 0);
    EXPECT_EQ(Player().levelNew, 2);
    EXPECT_EQ(Player().xp, 0);
    EXPECT_EQ(Player().first_score, 900);
    const auto again = Player().UpdateSongDataScore(7, 0, 2, 500, false, "");
    EXPECT_TRUE(!again.IsNewHighScore && again.NewStar == 0 && again.RepeatedStar == 3);
    EXPECT_EQ(Player().xp, 10);
    EXPECT_EQ(Player().GetPlayerSongData("7")->score, 900);

    MultiplierSystem::Instance() = {.TotalMultiplier = 2, .IsUsingMultiplier = true};
    const auto record = Player().GetPlayerSongData("7");
    record->score = 800;
    record->scoreMult = 1600;
    Player().UpdateSongDataScore(7, 0, 0, 2000, false, "");
    EXPECT_EQ(record->score, 1000);
    EXPECT_EQ(record->scoreMult, 2000);
}

TEST_F(Profile, CountsDaysByTheCalendarAndByHours) {
    const struct {
        int hoursLater;
        int day, session, calendarDay, calendarSession;
    } starts[] = {{0, 0, 1, 0, 1},  {1, 0, 2, 0, 2},  {20, 0, 3, 1, 1},
                  {20, 0, 4, 2, 1}, {49, 2, 1, 4, 1}, {-90, 2, 1, 4, 1}};
    for (const auto& start : starts) {
        now = now + engine::TimeSpan{start.hoursLater * kHour};
        Service().Init();
        EXPECT_EQ(Service().install_day, start.day) << start.hoursLater;
        EXPECT_EQ(Service().session_in_day, start.session) << start.hoursLater;
        EXPECT_EQ(Service().install_day_0h, start.calendarDay) << start.hoursLater;
        EXPECT_EQ(Service().session_in_day_0h, start.calendarSession) << start.hoursLater;
        NextRun();
    }
}

TEST_F(Profile, TimeOfTheServerCannotBeTurned) {
    GlobalService& session = GlobalService::Instance();
    EXPECT_EQ(session.GetCurrentTimeServer(), now + engine::TimeSpan{7 * kHour});
    EXPECT_EQ(session.GetCurrentUSATimeServer(), engine::DateTime::FromUnix(0));
    int told = 0;
    session.OnUpdateTimeServer += [&] { ++told; };
    session.SaveCurrentTimeServer(0);
    session.SaveCurrentTimeServer(1'700'000'000'999);
    EXPECT_EQ(told, 1);
    seconds += 5;
    now = engine::DateTime::Of(2030, 1, 1);
    const engine::DateTime server = engine::DateTime::FromUnix(1'700'000'005);
    EXPECT_EQ(session.GetCurrentUTCTime(), server);
    EXPECT_EQ(session.GetCurrentTimeServer(), server + engine::TimeSpan{7 * kHour});
    EXPECT_EQ(session.GetCurrentUSATimeServer(), server - engine::TimeSpan{5 * kHour});
    bool synced = true;
    session.SyncTimeServerProcess([&](bool ok) { synced = ok; });
    EXPECT_FALSE(synced) << "there is no server";
}

TEST_F(Profile, CoinsAndDiamondsAddUp) {
    Service().AddCoin(30);
    Service().AddCoin(-50);
    EXPECT_EQ(Player().coin, -20);
    EXPECT_EQ(Player().coin_achive, 30);
    Service().AddRuby(25, false);
    Service().AddRuby(-10, false);
    EXPECT_EQ(Player().ruby, 15);
    EXPECT_EQ(Player().total_ruby, 25);
    EXPECT_EQ(Player().rubies_spend, -10);
    Service().AddGachaKey(3);
    Service().AddGachaKey(-5);
    EXPECT_EQ(Service().GetGachaKey(), 0);

    ConfigSongDataItem song;
    song.id = 9;
    song.priceRuby = 10;
    EXPECT_TRUE(Service().BuySong(song));
    EXPECT_FALSE(Service().BuySong(song));
    EXPECT_EQ(Player().ruby, 5);
    EXPECT_TRUE(Service().IsSongPurchased("9"));
}

TEST_F(Profile, FirstPlaysAreCountedOnce) {
    const auto song = std::make_shared<ConfigSongDataItem>();
    song->id = 3;
    song->artistId = "bach";
    song->fakePackid = 7;
    GlobalService& session = GlobalService::Instance();
    for (int i = 0; i < 2; ++i) session.SetSongToPlay(song, " neon ", GAME_PLAY_MODE::NORMAL, "home");
    EXPECT_EQ(session.actionPhaseThemes, "NEON");
    EXPECT_EQ(session.CurrentSongPlayType, "home");
    EXPECT_EQ(Service().NumPlayedByArtist("bach"), 1);
    EXPECT_EQ(Service().NumPlayedByAlbum(7), 1);
    EXPECT_EQ(Player().listSongPlayed.size(), 1u);
    session.SetSongToPlay(song, "DEFAULT", GAME_PLAY_MODE::LAVA_QUEST, "");
    EXPECT_EQ(session.CurrentSongPlayType, "home");
    for (int i = 10; i < 140; ++i) Player().listSongPlayed.push_back({i, "", i});
    EXPECT_EQ(Player().ListSongPlayed().size(), 120u);
    EXPECT_EQ(Player().ListSongPlayed()[1].songID, 139);
}

TEST_F(Profile, PlacesOfSongsAreNamed) {
    GlobalService& session = GlobalService::Instance();
    EXPECT_EQ(session.GetDetailSongLoc(5, ""), "");
    EXPECT_EQ(session.GetDetailSongLoc(5, "album"), "album.5");
    ConfigManager::Instance().SetCurrentSceneType(MergeSceneType::DISCOVERY);
    session.SetDiscoverySubLoc({"Top Hits", 2}, "Pop Rock", 1);
    session.discoverySeeAllClicked = true;
    session.AddSuggestionItem("abc", 3);
    EXPECT_EQ(session.GetDetailSongLoc(5, ""), "discovery.(2)top_hits.(0)see_all.(1)pop_rock.(3)abc.5");
}

TEST(Encoding, ReadsWhatItWroteAndLeavesTheRest) {
    const std::string text = "{\"name\": \"Đường\"}", key = "rib_qolv";
    EXPECT_EQ(Encryption::Encrypt("", key).size(), 24u);
    EXPECT_EQ(Encryption::Decrypt(Encryption::Encrypt(text, key), key), text);
    EXPECT_EQ(Encryption::Encrypt(text, "0123456789abcdefgh"), Encryption::Encrypt(text, "0123456789abcdef"));
    for (const char* other : {"", "{}", "AAAA", "AAAAAAAAAAAAAAAAAAAAAA=="}) {
        EXPECT_EQ(Encryption::Decrypt(other, key), other);
    }
    EXPECT_EQ(Encryption::GetMD5Hash("abc"), "900150983CD24FB0D6963F7D28E17F72");
    EXPECT_EQ(Encryption::DecryptWithChecksum(Encryption::EncryptWithChecksum(text, key), key), text);
}

}  // namespace

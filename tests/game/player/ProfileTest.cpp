// The profile's file, and what is counted beside it.
#include <nlohmann/json.hpp>

#include "PlayerRun.h"
#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"
#include "game/assets/files/Encryption.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/player/inventory/ShopData.h"
#include "game/player/records/CloudResults.h"
#include "game/result/RewardSongData.h"

using namespace game;

namespace {

struct Profile : PlayerRun {
    static constexpr std::int64_t kHour = engine::TimeSpan::kHour;
    static std::string File() { return GenericSaveLoad::GetStringFromFile("ProfileService"); }
    static std::shared_ptr<PlayerDataModel> Read(std::string_view json) {
        return FileUtilities::JsonDeserialize<PlayerDataModel>(json);
    }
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

// No member of that file has the value of a new profile, and none of its maps is in the order of its keys.
TEST_F(Profile, EveryMemberSurvivesReadingAndWriting) {
    engine::Json full = engine::Json::parse(*FileUtilities::LoadFile("tests/game/player/full-profile.json", true));
    engine::TheDataFolder().Write("ProfileService", full.dump());
    Service().LoadPlayerData();
    Service().ForceSave(true);
    EXPECT_EQ(File(), full.dump());

    const engine::Json fresh = engine::Json::parse(FileUtilities::JsonSerialize(PlayerDataModel()));
    for (const auto& [key, value] : full.items()) {
        if (key != "song_data" && key != "is_need_save") EXPECT_NE(value, fresh.at(key)) << key;
    }
}

TEST_F(Profile, ChangesGatherForOneWrite) {
    Player();
    Frames(130);
    engine::TheDataFolder().Delete("ProfileService");
    Player().SetCoin(0);
    Service().Save();
    Service().ForceSave(false);
    Frames(130);
    EXPECT_EQ(File(), "") << "nothing has changed";

    for (int coins = 1; coins <= 10; ++coins, Frames(11)) {
        Player().SetCoin(coins);
        Service().Save();
    }
    EXPECT_EQ(File(), "");
    Frames(12);
    EXPECT_EQ(Read(File())->coin, 10) << "two seconds after the first change";
    EXPECT_TRUE(Player().is_need_sync);
    engine::TheDataFolder().Delete("ProfileService");
    Frames(130);
    EXPECT_EQ(File(), "");

    Global().Initial();
    Player().SetCoin(11);
    engine::TheWorld().SendPaused(true);
    EXPECT_EQ(Read(File())->coin, 11) << "a pause does not wait";
}

TEST_F(Profile, NewOneOwnsTheFirstSongUnlessTheTutorialChooses) {
    Do("config", {"{'TutorialFlow': {'genreSelect': false, 'freeRecmd': false}}"});
    Catalogue(3);
    EXPECT_EQ(Player().PlayerSongCount(), 1);
    EXPECT_EQ(Player().GetPlayerSongData(1, "")->score, 0);
    EXPECT_EQ(Player().LastSongPlayNewID(), SongIds(1, "z1"));
    EXPECT_EQ(Player().device_id, "anr_6e6f637461766961");
    Do("config", {"{'TutorialFlow': {'genreSelect': true}}"});
    Service().InitNewData();
    EXPECT_EQ(Player().PlayerSongCount(), 0);
}

TEST_F(Profile, OlderFilesAreUnderstood) {
    engine::TheDataFolder().Write("ProfileService", R"({"song_data": [{"Key": "5", "Value": {"id": 5, "star": 2}},
        {"Key": "6", "Value": null}], "last_song_played_id": "12", "elo_system": 40, "what": [1]})");
    EXPECT_EQ(Player().GetPlayerSongData("5")->star, 2);
    EXPECT_EQ(Player().PlayerSongCount(), 1);
    EXPECT_EQ(Player().LastSongPlayNewID(), SongIds(12, ""));
    EXPECT_EQ(Player().Elo_system(), 100);
}

TEST_F(Profile, NullAndNonsenseInAFileDoNoHarm) {
    const auto player = Read(R"({"new_song_data": null, "song_buy": null, "email": null, "favorite": null,
        "last_song_played_id_new": "x|abc", "userFirstPlayDate": "soon", "sync_local_data": {"muteUser": null,
        "countVideoAdsSongUnlock": null, "RewardSongData": {"CurrentDailyClaim": 3, "DayOfYear": 360, "Year": 2025}}})");
    ASSERT_TRUE(player);
    EXPECT_FALSE(player->IsUnlockSongByRewardAds());
    EXPECT_FALSE(player->SyncLocalData().muteUser->CheckUserMute("a", "b"));
    EXPECT_EQ(player->SyncLocalData().RewardSongData()->CurrentDailyClaim, 0);
    EXPECT_EQ(player->LastSongPlayNewID(), SongIds(0, "abc"));
    EXPECT_EQ(player->UserFirstPlayDate(), engine::DateTime::Of(2026, 12, 18));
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

TEST_F(Profile, TheServersCopyKeepsWhatOnlyTheDeviceKnows) {
    PlayerDataModel& mine = Player();
    mine.countGenre["pop"] = 4;
    mine.sotdList[0] = "1|z1";
    mine.first_score = 900;
    mine.kidProfileName = "Kim";
    mine.SyncLocalData().songFirstPlayed = {"z1", "z2"};
    mine.ShopData().currentTileId = 105;
    const auto& told = Hear(MessageBusType::UserDataChanged);
    Service().SetDataFromServer(Read(R"({"coin": 70, "countGenre": {"rock": 9}, "sotdList": {"0": "2|z2"},
        "first_score": 5, "kidProfileName": "Lou", "sync_local_data": {"songFirstPlayed": ["z9"]}})"));
    EXPECT_EQ(Player().coin, 70);
    EXPECT_EQ(Service().GetSortedGenrePlayed(), (std::vector<std::pair<std::string, int>>{{"pop", 4}}));
    EXPECT_EQ(Player().sotdList.At(0), "1|z1");
    EXPECT_EQ(Player().first_score, 900);
    EXPECT_EQ(Player().kidProfileName, "Lou");
    EXPECT_EQ(Player().SyncLocalData().songFirstPlayed.size(), 2u);
    EXPECT_EQ(Player().ShopData().currentTileId, 105);
    EXPECT_EQ(Player().device_sync_name, "anr_6e6f637461766961");
    Frames();
    EXPECT_EQ(told.size(), 1u);

    Service().ResetPlayerData(*FileUtilities::JsonDeserialize<CloudLoginResult>(
        R"({"data": {"coin": -5, "ruby": 8, "level": 0, "song_buy": {"4": 1}}})"));
    const auto saved = Read(File());
    EXPECT_EQ(std::tuple(saved->coin, saved->ruby, saved->level, saved->first_score), std::tuple(0, 8, 1, 900));
    EXPECT_TRUE(saved->song_buy.Has("4"));
    EXPECT_FALSE(saved->is_need_sync);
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

TEST_F(Profile, NoticesARunThatLastsOverMidnight) {
    const SongPtr song = Catalogue(1)[0];
    now = now + Hours(12);
    Choose(song);  // at 23:00, and before anybody asked for the profile
    EXPECT_EQ(std::pair(Service().install_day_0h, Service().session_in_day_0h), std::pair(0, 1));
    Choose(song);
    EXPECT_EQ(std::pair(Service().install_day_0h, Service().session_in_day_0h), std::pair(1, 1));
    EXPECT_EQ(Noted("retention_r1 level=1"), 1);
    EXPECT_EQ(Noted("notkillapp"), 1);

    now = now + Hours(24);
    NextRun();
    Service().Init();
    EXPECT_EQ(Service().install_day_0h, 2);
    EXPECT_EQ(Noted("notkillapp"), 0);

    engine::ThePreferences().SetText("CACHE_DAY_0H", "yesterday");
    now = now + Hours(48);
    Service().CalculateInstallDay0h(1);
    EXPECT_EQ(std::pair(Service().install_day_0h, Service().session_in_day_0h), std::pair(2, 2));
}

TEST_F(Profile, TappedSongsAddUpOverRuns) {
    Service().SetTapStarted(7);
    NextRun();
    Service().SetTapStarted(9);
    EXPECT_EQ(engine::ThePreferences().Text("song_tap_unique"), R"({"songs":[7,9]})");
    EXPECT_TRUE(Service().IsTapStarted(7));
    EXPECT_FALSE(Service().IsTapStarted(8));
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

/*
 * Plays the exchange of a player's save with a backend whose replies are made up in the test, then
 * covers the daily calendar, an old file of rewarded songs and the play counts shown for songs. In
 * the sync tests a canned server is installed first, then a login, an upload or a chosen side of a
 * conflict is started and frames are run until the reply has been handled. Whose data won is read
 * from the coins, 100 on the device against 900 in the copy, and what was sent from the server's
 * list of requests. NextRun starts the game again to show what was really stored.
 */
#include <nlohmann/json.hpp>

#include "../CannedServer.h"
#include "PlayerRun.h"
#include "engine/host/Device.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/tables/RewardTables.h"
#include "game/player/records/AccountSaves.h"
#include "game/player/sync/JsonSaveSystemForAdRewardSong.h"
#include "game/songs/counts/PlayCountSystem.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {
namespace {

using engine::Json;

// A device with 100 coins, and a backend that answers with `code` and a copy of 900.
struct Sync : PlayerRun {
    Sync() {
        Player().facebook_id = "mine";
        Player().coin = 100;
    }
    // The account can be varied to make a copy that belongs to somebody else. The update index 7
    // serves as a mark: finding it on the device later shows that it was taken from this copy.
    Json Copy(const std::string& account) const {
        return {{"facebook_id", account}, {"device_id", "other-phone"}, {"coin", 900}, {"index_update", 7}};
    }
    // The transport status is 200 whatever the code, so the outcome rests on result_code within
    // the body. Each call installs a new server whose request list starts empty. Its handler keeps
    // its own copy of the reply, since it is called after this method has returned.
    void Answer(int code, const std::string& account = "mine") {
        const Json reply{{"result", {{"result_code", code}, {"data", Copy(account)}}}};
        backend =
            &CannedServer::Install([=](const engine::Exchange&) { return CannedServer::Reply{200, reply.dump()}; });
    }
    // Collects every report instead of the last, so a test can tell a failure, one false, from a
    // login that has not answered, an empty list, and would notice a second report.
    std::vector<bool> Login() {
        std::vector<bool> reports;
        Global().LoginAndSync("facebook", "mine", [&](bool success) { reports.push_back(success); });
        Frames(5);
        return reports;
    }
    // Returns how many requests two quick sync calls cause within 25 frames of 0.1 seconds. Answer
    // or another installation must have set the backend before, as its list is counted from where
    // it stands.
    std::size_t CallsOfAnUpload() {
        const std::size_t before = backend->asked.size();
        Global().ReadyForSync(true);
        Global().SyncLocalData();
        Global().SyncLocalData();  // changes gather
        Frames(25, 0.1);
        return backend->asked.size() - before;
    }
    // Goes straight to the resolution of a conflict, without a login, with the backend's copy read
    // from JSON as a reply would be.
    void Choose(bool isUsingServer) {
        const auto copy = FileUtilities::JsonDeserialize<PlayerDataModel>(Copy("mine").dump());
        Global().ProgressConflictData(copy, Player(), isUsingServer, {});
        Frames(5);
    }
    CannedServer* backend = nullptr;
    engine::LogCapture log;
};

TEST_F(Sync, TheReplysCodeSaysWhoseCoinsCount) {
    // The rows share one player, so the code that brings in 900 coins has to come last. Codes 0
    // and 1 both leave the device's 100 and differ only in the success reported.
    for (const auto [code, succeeds, coins] : {std::tuple{0, false, 100}, {1, true, 100}, {100, true, 900}}) {
        Answer(code);
        EXPECT_EQ(Login(), std::vector{succeeds}) << code;
        EXPECT_EQ(Player().coin, coins) << code;
    }
    EXPECT_EQ(CallsOfAnUpload(), 1u);
}

// The device has three stars in song 2.
TEST_F(Sync, ACopyThatHoldsMoreIsNotReplacedWithoutAQuestion) {
    const auto song = [](int id, int star) { return Json{{std::to_string(id), {{"id", id}, {"star", star}}}}; };
    // Songs are compared one by one, not by their sum: three stars in song 1 equal the device's
    // total but would be lost by an upload. A song without stars counts as well, because owning it
    // is worth keeping.
    const std::tuple<const char*, Json, bool> copies[] = {
        {"the same", song(2, 3), false},
        {"fewer stars", song(2, 1), false},
        {"as many stars, in another song", song(1, 3), true},
        {"a song that was won", song(1, 0), true},
    };
    for (const auto& [name, songs, isAsked] : copies) {
        NextRun();
        Player().facebook_id = "mine";
        Player().SetSongData("2", std::make_shared<PlayerSongModel>(2, 0, 3, 900, 0, false, ""));
        // The copy bears this device's own sync name and differs between the rows in its songs
        // alone, so they decide whether the player is asked.
        const Json stored{{"facebook_id", "mine"},
                          {"index_update", 1},
                          {"device_sync_name", Player().device_sync_name},
                          {"new_song_data", songs}};
        const Json reply{{"result", {{"result_code", 2}, {"data", stored}}}};
        backend =
            &CannedServer::Install([=](const engine::Exchange&) { return CannedServer::Reply{200, reply.dump()}; });
        // While the question is open the login reports nothing and no upload leaves the device,
        // which would otherwise settle the matter unasked.
        EXPECT_EQ(Login().empty(), isAsked) << name;
        EXPECT_EQ(CallsOfAnUpload(), isAsked ? 0u : 1u) << name;
    }
}

TEST_F(Sync, ATypedNameGoesBeforeAGivenOne) {
    const Json copy{{"facebook_id", "mine"}, {"device_id", "x"}, {"username", "Mara"}, {"avatarId", "avatar_5"}};
    const Json reply{{"result", {{"result_code", 1}, {"data", copy}}}};
    CannedServer::Install([=](const engine::Exchange&) { return CannedServer::Reply{200, reply.dump()}; });
    // Only the long form, User# with ten digits, counts as a given name and yields to the copy.
    // User#12 is kept as if the player had typed it.
    for (const auto& [before, after] : {std::pair("Kim", "Kim"), {"User#12", "User#12"}, {"User#0123456789", "Mara"}}) {
        Player().username = before;
        // The picture is set back for each row because it goes along with the name: it changes
        // only where the name does.
        Player().avatarId = "avatar_1";
        Login();
        EXPECT_EQ(Player().username, after);
        EXPECT_EQ(Player().avatarId, after == std::string("Mara") ? "avatar_5" : "avatar_1");
    }
}

TEST_F(Sync, WhatIsWonGoesUpSoonAndOnce) {
    Answer(1);
    Global().ReadyForSync(true);
    // Cut off before the change is made, so that five seconds pass with something to send and no
    // way to send it.
    engine::TheDevice().network = engine::Network::None;
    Player().SetRuby(5);
    Service().Save();
    Frames(50, 0.1);
    EXPECT_EQ(backend->asked.size(), 0u);
    engine::TheDevice().network = engine::Network::Wifi;
    // Half a second on the network is enough for the waiting change to go up, without another
    // save.
    Frames(5, 0.1);
    EXPECT_EQ(backend->asked.size(), 1u);
    Frames(300, 0.1);
    EXPECT_EQ(backend->asked.size(), 1u) << "the answer is stored, and nothing new";
    EXPECT_FALSE(Player().is_need_sync);

    Answer(0);
    Player().SetRuby(6);
    Service().Save();
    Frames(50, 0.1);
    // The new server has its own count, so this is one attempt at the refused change within five
    // seconds, not a quick series of them.
    EXPECT_EQ(backend->asked.size(), 1u);
    EXPECT_TRUE(Player().is_need_sync) << "what was refused is still to be sent";
}

TEST_F(Sync, ARefusalIsToldAtOnceWhateverItLooksLike) {
    // The three bodies differ in where, or whether, they name an error. None has the usual result,
    // and each must still end in exactly one report of failure.
    for (const char* body : {R"({"code": 141, "error": {"reason": "banned"}})", R"({"error": "unauthorized"})", "{}"}) {
        CannedServer::Install([=](const engine::Exchange&) { return CannedServer::Reply{403, body}; });
        EXPECT_EQ(Login(), std::vector{false}) << body;
    }
}

TEST_F(Sync, AnotherAccountsCopyIsNeverOverwritten) {
    // With the player's own account this code can lead to an upload. Here the account in the copy
    // differs, so the login succeeds but sending stays off.
    Answer(2, "somebody-else");
    EXPECT_EQ(Login(), std::vector{true});
    EXPECT_EQ(Player().coin, 100);
    EXPECT_EQ(CallsOfAnUpload(), 0u);
}

TEST_F(Sync, AnUploadsReplyDoesNotChangeWhatALoginBrought) {
    backend = &CannedServer::Install([this](const engine::Exchange& call) {
        // Uploads and logins get different codes: 100 would replace the device's data, 1 leaves
        // it. The coins thus show whose reply was applied.
        const bool isUpload = call.url.ends_with("UpdateUserData");
        const Json reply{{"result", {{"result_code", isUpload ? 100 : 1}, {"data", Copy("mine")}}}};
        return CannedServer::Reply{200, reply.dump()};
    });
    // The upload is started first and its reply is still due when the login begins. That reply
    // must then be dropped, while the same reply to the later upload, with no login after it,
    // brings the 900 coins.
    Global().UploadDataToParse();
    EXPECT_EQ(Login(), std::vector{true});
    EXPECT_EQ(Player().coin, 100);
    Global().UploadDataToParse();
    Frames(5);
    EXPECT_EQ(Player().coin, 900);
}

TEST_F(Sync, TheDevicesSideOfAConflictIsUploadedAndStored) {
    Answer(1);
    Choose(false);
    ASSERT_EQ(backend->asked.size(), 1u);
    NextRun();
    // The device's coins win, but the index comes from the backend's copy.
    EXPECT_EQ(std::tuple(Player().coin, Player().index_update), std::tuple(100, 7));
}

TEST_F(Sync, TheBackendsSideOfAConflictReplacesTheFile) {
    // These coins are kept apart from the profile's: at the end the profile has the backend's 900
    // while this balance still reads 30.
    CurrencyModel<CurrencyType>().ModifyCurrency(CurrencyType::Coin, 30);
    Player().avatarId = "avatar_3";
    Answer(1);
    Choose(true);
    EXPECT_EQ(Player().avatarId, "avatar_3") << "an account without a face takes the player's";
    EXPECT_TRUE(backend->asked.empty());
    NextRun();
    EXPECT_EQ(std::tuple(Player().coin, Player().index_update), std::tuple(900, 7));
    EXPECT_EQ(AccountSaves::OfDevice().Coins(), 30) << "this copy says nothing of them";
}

TEST_F(PlayerRun, TheCalendarPaysEachOfItsDaysOnceWhateverTheClockDoes) {
    std::string sheet = "day\tcoin\tdiamond\tsong\thightlight\tcontinue_item\n";
    // Day n pays n coins, so any day paid twice or skipped shows in the sum: after day 3 it must
    // be 1 + 2 + 3 = 6.
    for (int day = 1; day <= 28; ++day) sheet += std::to_string(day) + "\t" + std::to_string(day) + "\t0\t0\t0\t0\n";
    (ConfigManager::Instance().config_daily_reward = std::make_shared<ConfigDailyReward>())->LoadFromString(sheet);
    // One visit moves the clock, lets the service look at the date and claims the day after the
    // last one claimed. The clock is passed by reference because the lambda captures nothing and
    // the test's own time must move.
    const auto visit = [](int hours, engine::DateTime& clock) {
        clock = clock + Hours(hours);
        Service().ResetDailyRewardState();
        Service().UpdateDayClaimDailyReward(Service().GetUserDailyReward().currentClaimed + 1);
    };
    const int before = Player().coin;
    for (int day = 1; day <= 28; ++day) {
        // The four visits add up to one day: on to the next, an hour later, back past the day
        // before, and forward again. Only one of them may pay.
        for (const int hours : {24, 1, -25, 24}) visit(hours, now);
        ASSERT_EQ(Player().coin - before, day * (day + 1) / 2) << day;
    }
    EXPECT_TRUE(Service().GetUserDailyReward().loop);

    const int paid = Player().coin;
    visit(24 * 365, now);  // the calendar is a year ahead, and mended
    visit(-24 * 365, now);
    // The two visits together pay 1, the first day of the new round. The next day then pays 2,
    // which makes the 3 below.
    EXPECT_EQ(Player().coin, paid + 1);
    visit(24, now);
    EXPECT_EQ(Player().coin, paid + 3);
}

// A day's song is any that can be given; coins take the place of what the game or the catalogue does not have.
TEST_F(PlayerRun, TheCalendarAlwaysPaysSomething) {
    const SongList songs = Catalogue(1);
    songs[0]->levelUnlock = -1;
    (ConfigManager::Instance().config_daily_reward = std::make_shared<ConfigDailyReward>())
        ->LoadFromString(
            "day\tcoin\tdiamond\tsong\thightlight\tcontinue_item\n"
            "1\t0\t0\t1\t0\t0\n2\t0\t0\t1\t0\t0\n3\t0\t0\t0\t0\t1\n");
    const int before = Player().coin;
    // The sums are running totals: day 1 gives the song and no coins, day 2 finds no song left and
    // pays 100, and day 3 pays another 100 for its item.
    for (const int paid : {0, 100, 200}) {
        now = now + Hours(24);
        Service().ResetDailyRewardState();
        Service().UpdateDayClaimDailyReward(Service().GetUserDailyReward().currentClaimed + 1);
        EXPECT_TRUE(SongUtilities::IsSongUnlock(*songs[0]));
        EXPECT_EQ(Player().coin, before + paid);
    }
}

TEST_F(PlayerRun, TheOldFileOfRewardedSongsIsTakenOverWholeOrLeftAlone) {
    using OldFile = JsonSaveSystemForAdRewardSong;
    const SongList songs = Catalogue(4);
    Player();
    FileUtilities::SaveFile("not a cipher", OldFile::kFile);
    // Constructing the object is what takes the file over. Text that cannot be decrypted leaves
    // the file in place, so nothing is lost.
    OldFile();
    EXPECT_TRUE(FileUtilities::IsFileExist(OldFile::kFile));

    const char* old =
        R"({"CurrentWatched": 2, "SongRewarded": [1, 2, 3], "SongRewardedNew": [{"id": 2, "zrmId": "z2"}]})";
    FileUtilities::SaveFile(AESEncryption::AESEncrypt(old, OldFile::SECRET_KEY()), OldFile::kFile);
    // Song 2 stands in both lists and must not upset the import. Once songs 1 to 3 have their
    // records the file is removed, and song 4 gets none.
    OldFile();
    EXPECT_FALSE(FileUtilities::IsFileExist(OldFile::kFile));
    for (const SongPtr& song : songs)
        EXPECT_EQ(Service().GetSongData(song.get()) != nullptr, song->id <= 3) << song->id;
}

TEST_F(PlayerRun, PlayCountsAreShortAndNeverSilly) {
    // One decimal is kept and dropped when it is zero, so 9999 rounds to 10k. The unit is chosen
    // before rounding, which is why 999999 reads 1000k and not 1M.
    const std::pair<int, const char*> cases[] = {{999, "999"},   {1000, "1k"},      {1500, "1.5k"},   {9999, "10k"},
                                                 {15000, "15k"}, {999999, "1000k"}, {84000000, "84M"}};
    for (const auto& [number, text] : cases) EXPECT_EQ(PlayCountSystem::ToCompactString(number), text);
    EXPECT_GT(PlayCountSystem::GetPlayCount(1), PlayCountSystem::GetPlayCount(100));
    // Long before the curve starts the count rests at its floor of 1000 instead of turning small
    // or negative.
    now = engine::DateTime::Of(1990, 1, 1, 0, 0, 0, engine::DateKind::Utc);
    EXPECT_EQ(PlayCountSystem::GetPlayCount(1), 1000);
    EXPECT_GE(PlayCountSystem::GetPlayingCount(1), 0);

    // The curve is held by reference, so each setting changed below acts on the calls that follow
    // it and stays for the later ones.
    PlayCountCurve& curve = PlayCountSystem::Curve();
    curve.GrowthNonlinearity = 2;
    now = curve.StartTime + Hours(200 * 24);  // by when it has doubled
    // Growth has reached 2 by this day and is raised to the power 2, hence four times the 88
    // million of the first place.
    EXPECT_EQ(PlayCountSystem::GetPlayCount(1), 4 * 88'000'000);
    curve.UseSqrtDecay = true;
    // Place 26 is 25 behind the first, and the root of that is 5. The count falls by exp(-2),
    // about 0.135, to some 47.6 million.
    EXPECT_NEAR(static_cast<double>(PlayCountSystem::GetPlayCount(26)), 4 * 88e6 * std::exp(-2), 1);
    curve.PlayingMinValue = 5000;
    EXPECT_EQ(PlayCountSystem::GetPlayingCount(2), 5000);
}

}  // namespace
}  // namespace game

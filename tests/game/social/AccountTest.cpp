/*
 * Checks what signing in, failing to sign in and moving between devices do to a player's data,
 * from linked accounts and rankings to coins, themes and quests. Accounts starts the account
 * service and waits for its tasks, and its tests use new runs and a missing network to see what
 * was really stored. Phones builds on it and plays two devices by switching the data folder, while
 * the state of the servers is carried along. There each change needs a login or some frames to
 * reach the account before the other phone is used. The last test gives the battle ranking client
 * canned answers instead.
 */
#include <nlohmann/json.hpp>

#include "../CannedServer.h"
#include "../player/PlayerRun.h"
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "engine/web/Web.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/player/records/AccountSaves.h"
#include "game/social/account/NewConflictDataPopup.h"
#include "game/social/account/SignIn.h"
#include "game/social/battle/APIRankingClient.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/themes/shop/ThemeShop.h"

using namespace game;

namespace {

// Starts the account service for each test. NextRun begins the game anew, so tests that use it
// have to call Init again before signing in.
struct Accounts : PlayerRun {
    Accounts() { Service().Init(); }

    // Lets the game run until the task is done and then takes its result. The task comes by value,
    // so it lives as long as the wait, even when the caller passes a temporary.
    template <class T>
    T Wait(engine::Task<T> task) {
        EXPECT_TRUE(Until([&] { return task.Done(); }));
        return task.Result();
    }
    // The account is linked before the ranking loads the player, so that the ranking finds the new
    // identity. The id serves as the name too.
    static void SignInAs(const std::string& id) {
        Service().LinkFacebook({{"id", id}, {"name", id}, {"email", ""}});
        LevelRankingService::Instance().LoadPlayerMe();
    }
};

TEST_F(Accounts, ASecondAccountIsLinkedOnce) {
    SignInWithAppleHelper& second = SignInWithAppleHelper::Instance();
    int announced = 0;
    MessageBus::Instance().Subscribe(MessageBusType::LinkAccountChanged, [&](const Message&) { ++announced; });
    EXPECT_FALSE(Wait(second.CheckAndLinkAccount()));  // there is none

    SignInAs("first");
    second.userInfo = {"apple", "", "second", "Second", ""};
    EXPECT_TRUE(Wait(second.CheckAndLinkAccount()));
    EXPECT_TRUE(Wait(second.CheckAndLinkAccount()));
    // Linking was asked for twice with success, yet the server must hold a single entry for this
    // pair.
    EXPECT_EQ(Wait(second.RequestCheckLinkedAccount("first", "second", "apple"))->data.size(), 1u);

    engine::TheDevice().network = engine::Network::None;
    EXPECT_FALSE(Wait(second.CheckAndLinkAccount()));
    Frames(2);
    // Each of the four calls to CheckAndLinkAccount announces once, including the one without a
    // second account and the one without a network. The frames before this let the announcements
    // arrive.
    EXPECT_EQ(announced, 4);
}

TEST_F(Accounts, TheRankingOfEverybodyIsKeptForOneAccount) {
    // Without a page the answer is 0, so a missing ranking and an empty one look the same here.
    const auto players = [&] {
        const auto page = Wait(LevelRankingService::Instance().GetGlobalRankingData(false, 100, 0));
        return page ? page->data.size() : 0;
    };
    SignInAs("first");
    const std::size_t all = players();
    // If the ranking were empty, the comparisons after the restart would hold without proving
    // anything.
    EXPECT_GT(all, 0u);

    Service().ForceSave(true);
    NextRun();
    Service().Init();
    // With the network gone, the ranking can only come from what was stored. The first account
    // must get it back in full, while the other must not be shown a page that was kept for the
    // first.
    engine::TheDevice().network = engine::Network::None;
    SignInAs("first");
    EXPECT_EQ(players(), all);
    SignInAs("other");
    EXPECT_EQ(players(), 0u);
}

TEST_F(Accounts, AFailedSignInLeavesNothingOfTheAccount) {
    LevelRankingService& ranking = LevelRankingService::Instance();
    SignInAs("first");
    ASSERT_TRUE(Wait(ranking.RetryInitFriendData()));
    ASSERT_FALSE(ranking.infoAllSong.dicFriend.empty());
    // Both requests are begun but not waited for, so they are still under way when the sign-in
    // fails. They must end with false and with no page, and must not put the old account's data
    // back.
    const auto late = ranking.RetryInitFriendData();
    const auto latePage = ranking.GetGlobalRankingData(true, 100, 0);
    SignIn::Fail();
    EXPECT_FALSE(Wait(late));
    EXPECT_EQ(Wait(latePage), nullptr);
    EXPECT_EQ(ranking.globalRankingData, nullptr);
    EXPECT_TRUE(ranking.infoAllSong.dicFriend.empty());
    EXPECT_FALSE(ranking.IsInit());

    Frames();
    NextRun();  // as after a kill: nothing has waited two seconds for the profile's next save
    Service().Init();
    EXPECT_EQ(Player().facebook_id, "");
    engine::TheDevice().network = engine::Network::None;
    // A different account signs in without a network. If the friends of the first had remained in
    // a file, they would now turn up as this one's.
    Service().LinkFacebook({{"id", "other"}, {"name", "other"}, {"email", ""}});
    LevelRankingService::Instance().Initial();
    Frames(5);
    EXPECT_TRUE(LevelRankingService::Instance().infoAllSong.dicFriend.empty());
}

// Two phones with one account. Each has a data folder of its own, and both have the same servers.
struct Phones : Accounts {
    // By the time this body runs, shared already holds the folder that the run began with, which
    // Use needs in order to build the phone's own.
    Phones() { Use("a"); }
    // Puts the original folder back before the base classes are taken down, so that they work on
    // the whole run and not on one phone's part of it.
    ~Phones() override { folder = shared; }
    // Ends the running game and starts it on the given phone. Naming the phone already in use is a
    // plain restart with its own data, as NeitherOverwritesWhatTheOtherHasEarned does at its end.
    void Use(const std::string& phone) {
        constexpr const char* kServers = "/servers.json";
        const std::string before = folder;
        Frames();
        End();
        folder = shared + "/" + phone;
        std::filesystem::create_directories(folder);
        // The servers' state follows from the phone just left and replaces the older copy, or the
        // second phone would not see the first one's uploads. A restart of the same phone has
        // nothing to copy, and at the very first start there may be no file yet.
        if (before != folder && std::filesystem::exists(before + kServers)) {
            std::filesystem::copy_file(before + kServers, folder + kServers,
                                       std::filesystem::copy_options::overwrite_existing);
        }
        // The base run begins before the player's, and both only after folder has changed, so that
        // they read this phone's files.
        TestRun::Begin();
        PlayerRun::Begin();
        engine::TheDevice().id = "phone-" + phone;
        Service().Init();
    }
    // A negative amount spends. The purse is a passing object, and Coins reads the result from the
    // device's saves.
    static void Earn(int coins) {
        CurrencyModel<CurrencyType> purse;
        purse.ModifyCurrency(CurrencyType::Coin, coins);
    }
    static int Coins() { return AccountSaves::OfDevice().Coins(); }
    // Signs in, as a start does. Answers whether the player was asked which side to keep.
    bool LogIn(bool keepsAccount) {
        Service().LinkFacebook({{"id", "shared"}, {"name", "Kim"}, {"email", ""}});
        bool isDone = false;
        Global().LoginAndSync("facebook", "shared", [&](bool) { isDone = true; });
        Frames(60);
        // A login that is not done after 60 frames is taken to be waiting for the player. The
        // popup is then answered, and the check below requires that the answer finishes the login.
        const bool isAsked = !isDone;
        if (auto* question = engine::TheWorld().FindAny<NewConflictDataPopup>(); isAsked && question) {
            if (keepsAccount) question->OnYesBtnTap();
            else question->OnUsingLocaldata();
        }
        EXPECT_TRUE(isDone);
        // Ends the login's hold on syncing and sends the local data. The frames that follow give
        // the upload time to arrive before the caller moves on or switches phones.
        Global().ReadyForSync(false);
        Global().SyncLocalData();
        Frames(30, 0.1);
        return isAsked;
    }
    // The folder before any phone was chosen, and the parent of both phones' folders.
    const std::string shared = folder;
};

// The coins run as follows. Phone a uploads 300, b takes them and spends 200, leaving 100. Back on
// a, 5 more are earned on the old copy, and this 305 must not replace the account's 100. After the
// login a has 100, and 1 more makes 101.
TEST_F(Phones, NeitherOverwritesWhatTheOtherHasEarned) {
    Earn(300);
    EXPECT_FALSE(LogIn(true)) << "the account is new";
    Use("b");
    EXPECT_TRUE(LogIn(true));
    EXPECT_EQ(Coins(), 300);
    Earn(-200);
    Frames(30, 0.1);

    Use("a");
    Global().ReadyForSync(false);  // as if it had never ended
    Earn(5);
    Frames(30, 0.1);
    // A refused upload must leave a sign that a login is needed, or the phone would go on with its
    // outdated copy.
    EXPECT_TRUE(Global().IsLoginDue()) << "its copy is behind, and was not taken";
    EXPECT_TRUE(LogIn(true));
    EXPECT_EQ(Coins(), 100);
    Earn(1);
    Frames(30, 0.1);

    Use("a");
    EXPECT_FALSE(LogIn(true)) << "nobody else was there";
    EXPECT_EQ(Coins(), 101);
}

// The phone holds 50 while the account still says 300. As only this phone has played, its lower
// amount is newer and must win without a question, and b must then receive 50.
TEST_F(Phones, WhatIsSpentIsNoReasonToAsk) {
    Earn(300);
    LogIn(true);
    Earn(-250);
    Frames();  // killed before the upload
    Use("a");
    EXPECT_FALSE(LogIn(true));
    Use("b");
    LogIn(true);
    EXPECT_EQ(Coins(), 50);
}

// Themes, jar, quests, lanterns and counts of started songs, which lie beside the profile.
TEST_F(Phones, AnAccountBringsAllThatWasWon) {
    // Fills one phone with a recognisable state. The number of songs also becomes the progress of
    // the lanterns, and one lantern is claimed while another can be, so that a mix of both comes
    // through the transfer.
    const auto fill = [&](int songs, int notes, const std::string& theme, DailyQuestStatus quest) {
        engine::ThePreferences().SetInt("CountSongStart", songs);
        engine::ThePreferences().SetInt("song_start_total", songs);
        GenericSaveLoad::SaveObjectToFile(NoteCollectionData{0, notes, 1}, NoteCollectionModel::SERVICE_DATA);
        ThemeShop::SaveThemeLocally(theme);
        MilestoneRewardModel lanterns;
        lanterns.CurrentProgress = songs;
        lanterns.MilestoneStates = {{0, MilestoneState::Claimed}, {1, MilestoneState::CanClaim}};
        lanterns.Save();
        // Marks the lanterns as reset for today. Without it, the check for the daily reset below
        // could not tell a missing stamp from one that was lost on the way.
        lanterns.SaveResetTimestamp();
        DailyQuestModel today;
        today.day_of_week = DailyQuestModel::GetDayGroupByDateTime(now);
        today.time_start = engine::DateTime::Now().ticks;
        today.quest_data = {{1, 5, quest}};
        DailyQuestService::Instance().Init();
        DailyQuestService::Instance().SetNewData(today);
    };
    fill(12, 700, "THEME_02", DailyQuestStatus::Finished);
    LogIn(true);

    Use("b");
    fill(3, 20, "THEME_03", DailyQuestStatus::Running);
    // Listening starts before the login, since raising the count from 3 to 12 must not be told as
    // songs being started.
    const auto& started = Hear(MessageBusType::StartSong);
    EXPECT_TRUE(LogIn(true));
    EXPECT_TRUE(started.empty());
    EXPECT_EQ(GlobalService::CountSongStart(), 12);
    EXPECT_EQ(GlobalService::GetSongStartTotal(false), 12);
    // The account's themes replace those of the phone, so THEME_03, won on b, is gone and not
    // merged in.
    EXPECT_EQ(ThemeShop::WonThemes(), std::vector<std::string>{"THEME_02"});
    EXPECT_EQ(AccountSaves::OfDevice().NoteCollectionServiceData->NoteCount, 700);
    // The quest was Finished on a and only Running on b. That it can be claimed shows that a's
    // state was taken over, and the second try must fail so that it is not paid twice.
    EXPECT_TRUE(DailyQuestService::Instance().OnClaim(1));
    EXPECT_FALSE(DailyQuestService::Instance().OnClaim(1));
    MilestoneRewardModel lanterns;
    ASSERT_TRUE(lanterns.Load());
    EXPECT_FALSE(lanterns.NeedsDailyReset()) << "what was claimed would be paid again";
    EXPECT_EQ(lanterns.MilestoneStates[0], MilestoneState::Claimed);

    AccountSaves().HandBack();  // a copy from an older version of the game lacks all of this
    EXPECT_EQ(ThemeShop::WonThemes(), std::vector<std::string>{"THEME_02"});
    EXPECT_EQ(GlobalService::CountSongStart(), 12);
}

TEST_F(Phones, AFailedUploadIsMadeUpForBeforeAPause) {
    LogIn(true);
    // Set after the login, so that the single failing answer meets the upload of the 300 coins and
    // not one made by the login itself.
    engine::TheWeb().faults.Set("UpdateUserData", "500", 1);
    Earn(300);
    Frames(30, 0.1);
    // Nothing new is earned here, so this must send the coins again because the earlier upload
    // failed. Phone b sees 300 only if it did.
    Global().SyncBeforePause();
    Frames(30);
    Use("b");
    LogIn(true);
    EXPECT_EQ(Coins(), 300);
}

TEST_F(Accounts, TheBattleRankingAlwaysAnswers) {
    using battle_ranking::ResultDataIndexMe;
    CannedServer::Reply reply{200, R"({"result_code": 1, "rank_me": 7, "battle_points": 30})"};
    // The lambda reads reply by reference, so a later change of reply.body changes the next answer
    // without installing another server.
    const CannedServer& server = CannedServer::Install([&](const engine::Exchange&) { return reply; });
    const APIRankingClient client("key");
    const auto ask = [&] {
        return Wait(client.SendRequest<ResultDataIndexMe>("https://api.noctavia.example/rank", "{}"));
    };
    EXPECT_EQ(ask().rank_me, 7);
    // The payload is sent as a form field, so the braces of {} have to arrive escaped as %7B%7D.
    EXPECT_EQ(server.asked.at(0)->body, "accessKey=key&version=1.0.3&data=%7B%7D");

    // The status stays 200 while the body is no JSON. The client must turn this into Request_Error
    // with a detail, so that whoever waits gets an answer.
    for (const char* unreadable : {"", "<html>"}) {
        reply.body = unreadable;
        const ResultDataIndexMe failure = ask();
        EXPECT_EQ(failure.result_code, static_cast<int>(RankingResultCode::Request_Error));
        EXPECT_FALSE(failure.detail.empty());
    }
}

}  // namespace

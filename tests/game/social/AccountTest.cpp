#include <nlohmann/json.hpp>

#include "../CannedServer.h"
#include "../player/PlayerRun.h"
#include "engine/host/Device.h"
#include "game/social/account/SignIn.h"
#include "game/social/battle/APIRankingClient.h"
#include "game/social/friends/LevelRankingService.h"

using namespace game;

namespace {

struct Accounts : PlayerRun {
    Accounts() { Service().Init(); }

    template <class T>
    T Wait(engine::Task<T> task) {
        for (int frame = 0; frame < 600 && !task.Done(); ++frame) Frames();
        return task.Result();
    }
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
    EXPECT_EQ(Wait(second.RequestCheckLinkedAccount("first", "second", "apple"))->data.size(), 1u);

    engine::TheDevice().network = engine::Network::None;
    EXPECT_FALSE(Wait(second.CheckAndLinkAccount()));
    Frames(2);
    EXPECT_EQ(announced, 4);
}

TEST_F(Accounts, TheRankingOfEverybodyIsKeptForOneAccount) {
    const auto players = [&] {
        const auto page = Wait(LevelRankingService::Instance().GetGlobalRankingData(false, 100, 0));
        return page ? page->data.size() : 0;
    };
    SignInAs("first");
    const std::size_t all = players();
    EXPECT_GT(all, 0u);

    Service().ForceSave(true);
    NextRun();
    Service().Init();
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
    Service().LinkFacebook({{"id", "other"}, {"name", "other"}, {"email", ""}});
    LevelRankingService::Instance().Initial();
    Frames(5);
    EXPECT_TRUE(LevelRankingService::Instance().infoAllSong.dicFriend.empty());
}

TEST_F(Accounts, TheBattleRankingAlwaysAnswers) {
    using battle_ranking::ResultDataIndexMe;
    CannedServer::Reply reply{200, R"({"result_code": 1, "rank_me": 7, "battle_points": 30})"};
    const CannedServer& server = CannedServer::Install([&](const engine::Exchange&) { return reply; });
    const APIRankingClient client("key");
    const auto ask = [&] {
        return Wait(client.SendRequest<ResultDataIndexMe>("https://api.noctavia.example/rank", "{}"));
    };
    EXPECT_EQ(ask().rank_me, 7);
    EXPECT_EQ(server.asked.at(0)->body, "accessKey=key&version=1.0.3&data=%7B%7D");

    for (const char* unreadable : {"", "<html>"}) {
        reply.body = unreadable;
        const ResultDataIndexMe failure = ask();
        EXPECT_EQ(failure.result_code, static_cast<int>(RankingResultCode::Request_Error));
        EXPECT_FALSE(failure.detail.empty());
    }
}

}  // namespace

#include "../CannedServer.h"
#include "PlayerRun.h"
#include "engine/files/Preferences.h"
#include "game/player/TimeManager.h"
#include "game/social/ParseCloudClient.h"

using namespace game;

namespace {

struct Time : PlayerRun {
    static constexpr const char* kGood = R"({"result_code": 1, "server_time": 1700000000000})";
    static CannedServer& Serve(CannedServer::Reply reply) {
        return CannedServer::Install([reply](const engine::Exchange&) { return reply; });
    }
    static CannedServer::Reply Saying(const std::string& json) { return {200, R"({"result": )" + json + "}"}; }
    void Settle() { Frames(3, 0); }
    void Ask() {
        Global().SyncTimeServerProcess([this](bool ok) { told.push_back(ok); });
    }
    std::vector<bool> told;
};

TEST_F(Time, OfTheServerCannotBeTurned) {
    GlobalService& session = GlobalService::Instance();
    EXPECT_EQ(session.GetCurrentTimeServer(), now + Hours(7));
    EXPECT_EQ(session.GetCurrentUSATimeServer(), engine::DateTime::FromUnix(0));
    std::vector<int> years;
    session.OnUpdateTimeServer += [&] { years.push_back(session.GetCurrentTimeServer().Year()); };
    session.SaveCurrentTimeServer(0);
    session.SaveCurrentTimeServer(1'700'000'000'999);
    EXPECT_EQ(years, std::vector{2023});
    seconds += 2;
    slept += 3;
    now = engine::DateTime::Of(2030, 1, 1);
    const engine::DateTime server = engine::DateTime::FromUnix(1'700'000'005);
    EXPECT_EQ(session.GetCurrentUTCTime(), server);
    EXPECT_EQ(session.GetCurrentTimeServer(), server + Hours(7));
    EXPECT_EQ(session.GetCurrentUSATimeServer(), server - Hours(5));

    Service().SetDataFromServer(std::make_shared<PlayerDataModel>());
    session.secondCheatAdd = 86400;
    EXPECT_EQ(session.GetCurrentTimeServer(), server + Hours(7 + 24));
    EXPECT_EQ(session.GetCurrentUTCTime(), server);
    engine::ThePreferences().SetInt("gm_tool_set_localtime", 1);
    EXPECT_EQ(session.GetCurrentTime(), now + Hours(7));
}

TEST_F(Time, TheZoneIsTheOneThatTheDeviceHasNow) {
    for (const int device : {-5, 7, 2}) {
        zone = device;
        EXPECT_EQ(Global().UnixTimeToDateTime(1000), engine::DateTime::FromUnix(1) + Hours(device)) << device;
    }
}

TEST_F(Time, MinutesWithoutAdsAreWorthAsMuchInWinter) {
    const auto tellTime = [this] {
        Global().SaveCurrentTimeServer((now - engine::DateTime::FromUnix(0)).ticks / 10'000);
    };
    zone = 2;
    tellTime();
    NextRun();
    zone = 1;
    Player().ActivateNoInterAds(30);  // before the server has told the time
    tellTime();
    EXPECT_TRUE(Player().IsNoInterAdsActive());
    EXPECT_NEAR(Player().GetTimeNoFs(), 30 * 60, 2);
}

TEST_F(Time, WhoeverAsksTheServerIsToldOnce) {
    const CannedServer::Reply bad[] = {
        {400, R"({"code": 141, "error": "broken"})"},
        {200, "<html>"},
        Saying(R"({"result_code": 0, "server_time": 1700000000000})"),
        Saying(R"({"result_code": 1, "server_time": -5})"),
        Saying(R"({"result_code": 1, "server_time": 9000000000000000000})"),
    };
    for (const auto& answer : bad) {
        Serve(answer);
        Ask();
        Settle();
    }
    EXPECT_EQ(told, std::vector(std::size(bad), false));
    EXPECT_FALSE(Global().CanGetTimeServer());

    told.clear();
    Serve(Saying(kGood));
    Ask();
    Settle();
    EXPECT_EQ(Global().GetCurrentUTCTime(), engine::DateTime::FromUnix(1'700'000'000));
    seconds += 100;
    Frames();
    EXPECT_EQ(told, std::vector{true});
}

TEST_F(Time, ASilentServerIsGivenUp) {
    const CannedServer& server = Serve({0, ""});
    Ask();
    Frames(3);
    EXPECT_TRUE(told.empty());
    engine::TheFrameLoop().Run(ParseCloudClient::kPatience + 1);  // its patience is measured in frames
    EXPECT_EQ(told, std::vector{false});
    engine::AnswerExchange(*server.asked.at(0), 200, Saying(kGood).body);
    Settle();
    EXPECT_EQ(told, std::vector{false});
    EXPECT_FALSE(Global().CanGetTimeServer()) << "that time is long past";
}

TEST_F(Time, IsAskedForAfterALongPause) {
    const CannedServer& server = Serve(Saying(kGood));
    const auto pause = [&](double length) {
        engine::TheWorld().SendPaused(true);
        slept += length;
        engine::TheWorld().SendPaused(false);
        Settle();
        return std::ssize(server.asked);
    };
    Global();
    EXPECT_EQ(pause(120), 0) << "the game has not started yet";
    Global().Initial();
    EXPECT_EQ(pause(30), 0);
    EXPECT_EQ(pause(120), 1);
}

TEST_F(Time, OfTheGameDecidesTheSongOfTheDay) {
    const SongList songs = Catalogue(2);
    EXPECT_EQ(TimeManager::Instance().GetEndOfDay().ToText("yyyy-MM-dd HH:mm:ss.fff"), "2026-12-18 23:59:59.999");
    EXPECT_EQ(Service().GetTodaySOTD(), nullptr);
    Player().SetFirstDateSOTD(engine::DateTime::Of(2026, 12, 16));
    Player().sotdList = {{2, "1|z1"}, {3, "0|z2"}};
    Service().SetRecentRoomNum("77");
    now = now + Hours(24);
    EXPECT_EQ(Service().GetTodaySOTD(), songs[0]) << "turning the device's clock gains nothing";
    EXPECT_EQ(Service().RecentRoomNum(), "77");
    seconds += Hours(1).TotalSeconds();
    slept += Hours(13).TotalSeconds();
    EXPECT_EQ(Service().GetTodaySOTD(), songs[1]);
    EXPECT_EQ(Service().RecentRoomNum(), "");
}

}  // namespace

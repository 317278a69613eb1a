#include <nlohmann/json.hpp>

#include "../CannedServer.h"
#include "../player/PlayerRun.h"
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "game/sdk/GeoLocationManager.h"
#include "game/sdk/NotificationPermissionManager.h"
#include "game/sdk/inhouse/FunnelAnalytics.h"
#include "game/sdk/inhouse/TovAnalyticsManager.h"
#include "game/sdk/services/EventGateway.h"
#include "game/sdk/services/TovPassport.h"
#include "game/sdk/services/TovPassportEvent.h"
#include "game/social/ParseCloudClient.h"

using namespace game;
using engine::TheDevice;
using engine::ThePreferences;
using engine::TheWeb;

namespace {

struct Services : PlayerRun {
    TovPassport& StartPassport() {
        TovSDK::Create();
        TovSDK::GetService<TovPassport>()->Init();
        Frames(4);
        return *TovSDK::GetService<TovPassport>();
    }
    TovAnalyticsManager& StartInHouse() {
        TovAnalyticsManager& client = TovAnalyticsManager::Instance();
        client.Set("https://api.noctavia.example", "secret", 60, 10, 1024, 5);
        client.LoggingEnabled = true;
        Frames();
        return client;
    }
    template <class T>
    T Await(engine::Task<T> task) {
        Frames(2);
        return task.Result();
    }
    engine::LogCapture log;
};

TEST_F(Services, CountryFallsBackFromTheAnswerToTheLastOne) {
    const auto lookUp = [&](const char* fault) {
        NextRun();
        TheDevice().country = "VN";
        TheWeb().faults.Set("/ip", fault);
        GeoLocationManager::Instance().Initialize();
        Frames(12, 1);
        EXPECT_FALSE(GeoLocationManager::Instance().waitingRequest);
        return GeoLocationManager::Instance().GetCountryCode();
    };
    EXPECT_EQ(lookUp("garbage"), "us");
    EXPECT_EQ(lookUp("ok"), "vn");
    GeoLocationManager::Instance().OnCompletedRequest(true, R"({"status": "fail"})");
    EXPECT_EQ(lookUp("garbage"), "vn");
    EXPECT_EQ(lookUp("silent"), "vn");
    ThePreferences().SetText("gm_tool_force_country", "ID");
    ThePreferences().Save();
    EXPECT_EQ(lookUp("ok"), "id");
    EXPECT_EQ(Noted("/ip"), 0);
}

TEST_F(Services, IdentityIsAskedForOnceAndOutlastsALostConnection) {
    const std::string device = TheDevice().advertisingId, id = StartPassport().TOV_ID;
    EXPECT_EQ(Noted("get-tov-id 200"), 1);
    EXPECT_EQ(TovSDK::GetService<TovPassport>()->LOCATION->lat, "47.25");
    NextRun();
    TheDevice().advertisingId = "another";
    TovPassport& passport = StartPassport();
    EXPECT_EQ(Noted("get-tov-id"), 0);
    EXPECT_EQ(passport.TOV_DEVICE_ID, device);
    EXPECT_EQ(passport.TOV_ID, id);

    for (const auto& [fault, isKept] : {std::pair{"cut", true}, {"500", false}, {"ok", true}}) {
        TheWeb().faults.Set("get-tov-id", fault);
        passport.LoginWithApple("token");
        Frames(2);
        EXPECT_EQ(ThePreferences().Has(TovPassport::TOV_ID_KEY), isKept) << fault;
    }
    EXPECT_NE(passport.TOV_ID, id);
    EXPECT_EQ(Noted("login_social {"), 3);
}

TEST_F(Services, StandardEventsHaveTheirShareOfTheValues) {
    TovSDK::Create();
    EventGateway& gateway = *TovSDK::GetService<EventGateway>();
    using enum StandardEvent;
    for (const auto& [event, own] : {std::pair{BannerNotReady, 0},
                                     {FullAdsRequest, 3},
                                     {FullAdsClick, 6},
                                     {VideoAdsShow, 7},
                                     {SongRevive, 7},
                                     {SongUnlock, 9},
                                     {SongEnd, 10},
                                     {MeResult, 15},
                                     {SongFailed, 17}}) {
        gateway.Log(event);
        const std::string& line = engine::TheJournal().Lines().back();
        EXPECT_EQ(std::ssize(engine::Json::parse(line.substr(line.find('{')))), own + 6) << line;
    }
    gateway.PauseApp();
    gateway.LogAppClose();
    EXPECT_EQ(Noted("app_close"), 0);
    NextRun();
    now = now + Hours(1);
    TovSDK::Create();
    TovSDK::GetService<EventGateway>()->LogAppClose();
    EXPECT_EQ(Noted("app_close {"), 1);
    TovPassportEvent::LogAppClose();
    EXPECT_EQ(Noted("app_close {\"session_id\":"), 1);
}

TEST_F(Services, RequestsMadeOfflineArriveLaterOnce) {
    TheDevice().network = engine::Network::None;
    StartInHouse();
    TovAnalyticsManager::SendProfile("", {{"motto", "\"\u00e9"}});
    now = now + Hours(1);
    Frames(100, 1);
    engine::TheWorld().SendPaused(true);
    NextRun();

    const CannedServer& server = CannedServer::Install([](const engine::Exchange&) { return CannedServer::Reply{}; });
    StartInHouse();
    Frames(10, 0.2);
    ASSERT_EQ(server.asked.size(), 2u);
    EXPECT_TRUE(engine::UnescapeUrl(server.asked[0]->url).ends_with(R"(&user_details={"name":"","motto":"\"\u00e9"})"));
    EXPECT_NE(engine::UnescapeUrl(server.asked[1]->url).find(R"("_os_version":"13","_density":"XXHDPI")"),
              std::string::npos);
    EXPECT_EQ(Noted("secret"), 0);
    EXPECT_FALSE(engine::TheDataFolder().Has("TovAnalytics_Queue.dat"));
    NextRun();
    StartInHouse();
    Frames(5);
    EXPECT_EQ(Noted("/i "), 0);
}

TEST_F(Services, ARefusedRequestIsDroppedAfterSixAttemptsAndADamagedQueueSetAside) {
    engine::TheDataFolder().Write("TovAnalytics_Queue.dat", std::string("app_key=\0\1", 10));
    TheWeb().faults.Set("/i?", "500");
    StartInHouse();
    TovAnalyticsManager::SendProfile("", {});
    Frames(120, 0.5);
    EXPECT_EQ(Noted("/i 500"), 6);
    EXPECT_FALSE(engine::TheDataFolder().Has("TovAnalytics_Queue.dat"));
}

TEST_F(Services, FunnelEventsTellHowTheyWent) {
    EXPECT_EQ(Await(FunnelAnalytics::LogEventFunnel("a b&c")).event_name, "a b&c");
    TheWeb().faults.Set("logEventFN", "200");  // with an empty body
    EXPECT_EQ(Await(FunnelAnalytics::LogEventFunnel("x")).result_code, -101);
}

TEST_F(Services, NotificationsAreAskedForOnce) {
    std::vector<bool> answers;
    TheDevice().notifications = engine::Permission::WillDeny;
    for (int i = 0; i < 2; ++i)
        Await(NotificationPermissionManager::RequestNotificationPermission([&](bool yes) { answers.push_back(yes); }));
    EXPECT_EQ(answers, std::vector{false});
}

// As a real server answers.
TEST_F(Services, CloudRepliesAreReadIntoCodeErrorAndResult) {
    const struct {
        CannedServer::Reply reply;
        int code;
        std::string error, result;
    } cases[] = {
        {{200, R"({"result":{"result_code":1}})"}, 0, "", R"({"result_code":1})"},
        {{200, R"({"result":5})"}, 0, "", ""},
        {{200, "{}"}, 0, "", ""},
        {{400, R"({"code":141,"error":"x"})"}, 141, "x", ""},
        {{404, R"({"code":101,"error":"no such player"})"}, 101, "no such player", ""},
        {{403, R"({"error":"unauthorized"})"}, 403, "unauthorized", ""},
        {{400, R"({"error":"Expected property name"})"}, 400, "Expected property name", ""},
    };
    const auto call = [](const CannedServer::Reply& reply) {
        CannedServer::Install([reply](const engine::Exchange&) { return reply; });
        return ParseCloudClient::Instance().CallCloudFunctionAsync("Any");
    };
    for (const auto& one : cases) {
        const CloudResultData read = Await(call(one.reply));
        EXPECT_EQ(std::tie(read.code, read.error, read.result), std::tie(one.code, one.error, one.result))
            << one.reply.body;
    }
    EXPECT_THROW(Await(call({404, "<html>"})), std::runtime_error);
    TheDevice().network = engine::Network::None;
    EXPECT_EQ(Await(call({})).code, -101);
}

TEST_F(Services, CloudCallsAreSharedForAMinuteByFunctionAndKey) {
    const auto requestsAfter = [&](const char* name, bool isForced = false) {
        ParseEngine::CallFunctionAsync(name, "{}", isForced);
        Frames(2, 0);
        return Noted("/functions/");
    };
    EXPECT_EQ(requestsAfter("GetTimeServer|42"), 1);
    seconds += 59;
    EXPECT_EQ(requestsAfter("GetTimeServer|42|ignored"), 1);
    EXPECT_EQ(requestsAfter("Another|42"), 2);
    seconds += 1;
    EXPECT_EQ(requestsAfter("GetTimeServer|42"), 3);
    EXPECT_EQ(requestsAfter("GetTimeServer|42", true), 4);
}

}  // namespace

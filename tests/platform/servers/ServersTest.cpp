/*
 * Sends web requests to the game's servers as played on this machine and checks the answers, from
 * plain status codes to profiles, rankings, pictures and faults. The fixture points the API's host
 * at one of two ways of answering, and Ask sends a request and runs the game until it is done.
 * Call, ResultOf and Sync build on Ask, each taking a further layer off the protocol. What a
 * server keeps must outlast NextRun, after which Begin has to be called again.
 */
#include "../../game/TestRun.h"
#include "engine/base/DateTime.h"
#include "engine/draw/Pixels.h"
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "engine/host/Journal.h"
#include "engine/web/Web.h"
#include "platform/servers/Routes.h"
#include "platform/servers/SamplePlayers.h"

using namespace engine;
using namespace platform::servers;

namespace {

const std::string kApi = "https://api.noctavia.example";

// Each test runs with the table called directly, and over HTTP.
struct Servers : TestRun, testing::WithParamInterface<const char*> {
    Servers() {
        setenv("http_proxy", "http://127.0.0.1:1", 1);  // must not capture what stays on this machine
        Begin();
    }
    void Begin() {
        TheWeb().hosts.Set("api.noctavia.example", GetParam());
        TheJournal().Keep();
    }
    // Even a table called directly must not answer within Send; the caller sees the request finish
    // only as the run goes on.
    WebRequestRef Ask(WebRequestRef request) {
        request->Send();
        EXPECT_FALSE(request->Done());
        EXPECT_TRUE(Until([&] { return request->Done(); }));
        return request;
    }
    // `application` changes only the header, while the path stays the same, so a test can send an
    // id that does not fit.
    WebRequestRef Call(const std::string& function, const Json& parameters = {},
                       const char* application = "GAME_V2_APPLE") {
        auto request = WebRequest::PostJson(kApi + "/GAME_V2_APPLE/parse/functions/" + function, parameters.dump());
        request->SetHeader("X-Parse-Application-Id", application);
        return Ask(request);
    }
    Json ResultOf(const std::string& function, const Json& parameters) {
        return Json::parse(Call(function, parameters)->Text())["result"];
    }
    // The profile travels as JSON text inside a JSON string, so it is dumped here and again in
    // Call.
    Json Sync(const std::string& function, const Json& profile) {
        return ResultOf(function, {{"user_data_raw", profile.dump()}});
    }
};

TEST_P(Servers, AnswerByTheTable) {
    EXPECT_EQ(Ask(WebRequest::Get(kApi + "/i?app_key=secret&device_id=d&timestamp=1"))->Status(), 200);
    // The journal notes the address without its query, which keeps the key out of it.
    EXPECT_TRUE(TheJournal().Has("GET " + kApi + "/i 200"));
    EXPECT_FALSE(TheJournal().Has("secret"));
    EXPECT_EQ(Ask(WebRequest::Get(kApi + "/i?app_key=secret"))->Status(), 400);
    EXPECT_EQ(Ask(WebRequest::Get(kApi + "/nothing"))->Status(), 404);
    EXPECT_EQ(Ask(WebRequest::PostJson(kApi + "/endpoints/result-screen/invocations", "{}"))->Status(), 403);
    // Unescaped, each & would end the field. Escaped as %26 the name takes 60,000 bytes, and it
    // must come back whole.
    const std::string longName(20'000, '&');
    EXPECT_EQ(Json::parse(Ask(WebRequest::PostForm(kApi + "/analytics/logEventFN", {{"event_name", longName}}))
                              ->Text())["event_name"],
              longName);
    EXPECT_EQ(Call("Missing")->Text(), R"({"code":141,"error":"Invalid function: \"Missing\""})");
    EXPECT_EQ(Call("GetTimeServer", {}, "other")->Status(), 403);
}

// A player may turn the phone's clock, but not that of the servers.
TEST_P(Servers, TellTheRightTime) {
    // The clock stands still at 10:00, so the Date header can be compared exactly. The setting is
    // in seconds: -3600 puts the servers an hour back, at 9:00.
    TheClock().utcTicks = [] { return DateTime::Of(2027, 1, 13, 10).ticks; };
    const auto date = [&] { return DateTime::Parse(Ask(WebRequest::Head(kApi + "/time"))->Header("date")); };
    EXPECT_EQ(date().value().ToUtc(), DateTime::Of(2027, 1, 13, 10));
    TheSettings().Set("servers.clock_ahead", "-3600");
    EXPECT_EQ(date().value().ToUtc(), DateTime::Of(2027, 1, 13, 9));
}

TEST_P(Servers, KeepAProfileFromOneRunToTheNext) {
    Json profile{{"facebook_id", kNewAccount.id}, {"index_update", 1}, {"coin", 5}};
    EXPECT_EQ(Sync("Login", profile)["is_new"], true);
    profile["coin"] = 9;
    // The profile sent still says 1, so the current count is the one in the answer.
    EXPECT_EQ(Sync("UpdateUserData", profile)["data"]["index_update"], 3);
    NextRun();
    Begin();
    // The stored 9 must win over the 0 sent at this login; a result_code of 2 comes with a profile
    // that the server already has.
    profile["coin"] = 0;
    const Json again = Sync("Login", profile);
    EXPECT_EQ(again["result_code"], 2);
    EXPECT_EQ(again["data"]["coin"], 9);
    // This account has a profile without any earlier login in the test.
    EXPECT_EQ(Sync("Login", {{"facebook_id", kReturningAccount.id}})["result_code"], 2);
}

TEST_P(Servers, RankFriendsAsTheWorldInSongsOfTheMusicService) {
    const std::string mix = MixesOfTheService().at(0);
    const Json world = ResultOf(
        "GetEachSongTop100", {{"song_id", "0"}, {"zrm_id", mix}, {"user_id", ""}, {"score", 0}, {"level", 1}})["data"];
    ASSERT_FALSE(world.empty());
    const std::string first = world[0]["facebook_id"];
    // The best player of the world's list is asked for as a friend, and both answers must give the
    // same score for the mix.
    const Json friends = ResultOf("QueryLevelRankFriendsInParse", {{"friends_id", {first}}});
    EXPECT_EQ(friends["data"][first]["new_rank"][mix]["score"], world[0]["score"]);
}

TEST_P(Servers, FailAsAScriptAsks) {
    const auto with = [&](const char* fault) {
        // The 1 limits the fault to a single request, so each call below starts afresh.
        TheWeb().faults.Set("/ip", fault, 1);
        return Ask(WebRequest::Get(kApi + "/ip"));
    };
    EXPECT_EQ(with("409")->Status(), 409);
    EXPECT_TRUE(with("garbage")->Text().starts_with("<!DOCTYPE html>"));
    EXPECT_TRUE(with("cut")->NetworkError());
    // `seconds` is the run's own time, in which the slow answer takes 3; the silent one is
    // measured by the real clock, since its time-out must pass in game time only.
    const double before = seconds;
    EXPECT_TRUE(with("slow=3")->Succeeded());
    EXPECT_GE(seconds - before, 3);
    const auto wallClock = std::chrono::steady_clock::now();
    EXPECT_TRUE(with("silent")->NetworkError());
    EXPECT_LT(std::chrono::steady_clock::now() - wallClock, std::chrono::seconds(25))
        << "a time-out costs no real time";
    EXPECT_TRUE(Ask(WebRequest::Get(kApi + "/ip"))->Succeeded()) << "each fault was for one request";
    // Without a network even "ok" fails. This comes last because the device stays offline for the
    // rest of the test.
    TheDevice().network = Network::None;
    EXPECT_TRUE(with("ok")->NetworkError());
}

TEST_P(Servers, DrawWhatIsShared) {
    const auto pictureOf = [&](const std::string& name, int score) {
        const Json own{{"rank", 1},       {"fbId", "secret"}, {"name", name},
                       {"totalCrown", 2}, {"score", score},   {"me", true}};
        // The song's name holds an ampersand, a slash, a Chinese character and an emoji, which
        // must all survive the form and the drawing.
        const Json share{{"typeScene", "normalResultScore"}, {"songName", "AC/DC & 夜 🌙"}, {"rawDataUser", {own}}};
        const Json answer =
            Json::parse(Ask(WebRequest::PostForm(kApi + "/shareResult", {{"data", share.dump()}}))->Text());
        const std::string address = answer.at("image");
        EXPECT_EQ(address.find("secret"), address.npos);
        return Ask(WebRequest::Get(address))->Text();
    };
    const std::string picture = pictureOf("Mara", 3420);
    const auto drawn = Pixels::Decode({reinterpret_cast<const std::uint8_t*>(picture.data()), picture.size()}, "share");
    ASSERT_TRUE(drawn);
    EXPECT_EQ(drawn->width, 1200);
    // The same result gives the same bytes, while one point or one letter more or less shows in
    // the picture.
    EXPECT_EQ(pictureOf("Mara", 3420), picture);
    EXPECT_NE(pictureOf("Mara", 3421), picture);
    EXPECT_NE(pictureOf("Mira", 3420), picture);
}

TEST_P(Servers, LetNothingLeaveTheMachine) {
    for (const char* url :
         {"https://example.com/", "http://127.0.0.1:80@example.com/", "http://127.0.0.1.example.com/"}) {
        EXPECT_TRUE(Ask(WebRequest::Get(url))->Error().starts_with("nothing answers")) << url;
    }
}

TEST_P(Servers, EndWithTheRunWhileARequestWaits) {
    const WebRequestRef request = WebRequest::Get(kApi + "/ip");
    request->Send();
    // Real time passes but no frames do, so an answer may be ready without being handed over. The
    // run must end all the same, and the request stays undone.
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    NextRun();
    EXPECT_FALSE(request->Done());
}

// Each word reaches hosts.Set unchanged through GetParam.
INSTANTIATE_TEST_SUITE_P(BothWays, Servers, testing::Values("built-in", "loopback"));

}  // namespace

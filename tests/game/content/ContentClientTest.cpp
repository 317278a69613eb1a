/*
 * Runs the content client against a built-in service, from sign-in, search and download through
 * token refresh and failing answers to tracing spans and playback reports. Callbacks arrive as
 * frames pass, so a test starts a call, lets Wait drive the frames until Told has collected an
 * answer, and then looks at it. Faults set on TheWeb make chosen addresses fail, and Noted's
 * counts show how many requests went out.
 */
#include <fstream>

#include "../CannedServer.h"
#include "../player/PlayerRun.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "game/content/ZrmSDK.h"
#include "game/content/client/GameService.h"
#include "game/content/telemetry/PlaybackSessions.h"

using namespace game;
using engine::TheWeb;

namespace {

constexpr const char* kSong = "song-0002";

// What an operation's two callbacks were told.
template <class T>
struct Told {
    std::vector<std::string> errors;
    std::vector<T> answers;
    // The callback holds this object's address, so the object must outlive the operation and must
    // not be moved while it is under way.
    auto OnError() {
        return [this](const std::string& error) { errors.push_back(error); };
    }
    auto OnSuccess() {
        return [this](const T& answer) { answers.push_back(answer); };
    }
    std::size_t Count() const { return errors.size() + answers.size(); }
};

struct Content : PlayerRun {
    static ZrmSDK& Client() { return ZrmSDK::Instance(); }
    static std::string Slot(const std::string& name) { return engine::TheSettings().Text("content.slots." + name); }

    // Initialize only starts the sign-in, so this waits for the state to turn Successful before
    // the test goes on. If that never happens, Wait gives up quietly and the test fails at a later
    // check.
    void SignIn() {
        ZrmSetting::Load().accessKey = engine::TheSettings().Text("content.keys.normal");
        Client().Initialize();
        Wait([] { return Client().CurrentInitState == InitState::Successful; });
    }
    // The game's clock runs only while nothing is under way, so that a busy machine causes no time-out.
    template <class F>
    void Wait(F isOver, double patience = 400) {
        // The limit is in game seconds. An idle frame adds 0.25, so 400 seconds are over after
        // 1600 idle frames, while a frame with work under way adds just 0.001.
        for (const double end = seconds + patience; seconds < end && !isOver();)
            Frames(1, engine::Errand::UnderWay() ? 0.001 : 0.25);
        // Two more frames in which no time passes give a callback that comes twice the chance to
        // show up in the counts.
        Frames(2, 0);
    }
    // A failed search is also expected to answer through OnSuccess, with the failure in
    // ResponseCode. If it went to OnError instead, at(0) would throw and end the test.
    SearchSongResponse Search(ZrmSearchAction action) {
        Told<SearchSongResponse> told;
        action.OnSuccess(told.OnSuccess()).OnError(told.OnError()).Run();
        Wait([&] { return told.Count() > 0; });
        EXPECT_EQ(told.Count(), 1u);
        return told.answers.at(0);
    }
    Told<DownloadInfo> Download(const std::string& slot = "chart", const std::string& song = kSong) {
        Told<DownloadInfo> told;
        Client().DownloadContent(Slot(slot), song, "", told.OnError(), told.OnSuccess());
        Wait([&] { return told.Count() > 0; });
        EXPECT_EQ(told.Count(), 1u);
        return told;
    }
    engine::LogCapture log;
};

TEST_F(Content, SignsInWithTwentyTriesAndKeepsNoSecretInTheClear) {
    TheWeb().faults.Set("/init", "500");
    std::vector<std::string> failures;
    Client().OnInitializationFailure += [&](const std::string& why) { failures.push_back(why); };
    Client().SetEndpoint("https://api.noctavia.example/v4", "key");
    Client().Initialize();
    Wait([&] { return !failures.empty(); });
    // Each of the twenty tries gets a 500, but the listener hears of the failure once, after the
    // last of them.
    EXPECT_EQ(Noted("/v4/init 500"), 20);
    EXPECT_EQ(failures, std::vector<std::string>{"Server Unknown Error"});

    NextRun();
    SignIn();
    EXPECT_EQ(Client().ProductCodeFull(), "nv1a");
    // A signed-in request has to go out first; after it, neither what was noted nor the stored
    // token entry may show any of the texts below.
    Search(Client().SearchSong("joy"));
    for (const std::string& secret : {Client().AccessKey, std::string("access."), std::string("refresh.")}) {
        EXPECT_EQ(Noted(secret), 0);
        EXPECT_EQ(engine::ThePreferences().Text("@Zrm_cached_token@").find(secret), std::string::npos);
    }
}

TEST_F(Content, SearchesPageByPageAndByIds) {
    SignIn();
    // The cursor leads past the two songs of the first page. The second search sets no limit of
    // its own, so it must bring all that is left, total - 2.
    const SearchSongResponse first = Search(Client().SearchSong_ByArtistName("beeth").Limit(2));
    const SearchSongResponse second =
        Search(Client().SearchSong_ByArtistName("beeth").PageToken(first.paging.cursors.after));
    EXPECT_EQ(first.data.size(), 2u);
    EXPECT_EQ(std::ssize(second.data), first.total - 2);

    Client().SetOverrideData("zrm_id,Difficulty,bpm\r\nsong-0001,Hell,120\r\n");
    // The ids are asked for out of their natural order, and the answer must follow the request:
    // song-0003 first, then song-0001 with its overridden values.
    const SearchSongResponse listed = Search(Client().SearchSong_ByIds({"song-0003", "song-0001"}));
    ASSERT_EQ(listed.data.size(), 2u);
    EXPECT_EQ(listed.data[0].id, "song-0003");
    EXPECT_EQ(listed.data[1].song_params.at(23)->value, "Hell");
    EXPECT_EQ(listed.data[1].song_params.back()->key, "bpm");

    Told<ArtistResponse> artists;
    Client().SearchArtist("beeth", "abc", 0, 0, "", "", artists.OnError(), artists.OnSuccess());
    Frames(2);
    EXPECT_EQ(artists.answers.at(0).data.at(0).name, "Ludwig van Beethoven");
}

TEST_F(Content, SendsItsQueryInOrder) {
    SignIn();
    // Installed after the sign-in, which needs real answers. An empty object is enough from here
    // on, since only the address of the request is looked at.
    const CannedServer& server =
        CannedServer::Install([](const engine::Exchange&) { return CannedServer::Reply{200, "{}"}; });
    Search(Client().SearchSong("a&b").OrderBy("x:DESC").SortBy_SongParam(Sort_Type::DESC, "k").SongIds({"1", "2"}));
    // Reserved characters in values are escaped: & as %26, the comma between ids as %2C and the
    // colon as %3A. Language and limit are sent although the call did not set them.
    EXPECT_EQ(server.asked.at(0)->url,
              "https://api.noctavia.example/v4/search?keyword=a%26b&sort_by=song_params.k&sort_type=DESC&id_list=1%2C2"
              "&language=en-US&limit=50&order_by=x%3ADESC");
}

TEST_F(Content, RefreshesAnExpiredTokenOnceForAllCallsUnderWay) {
    SignIn();
    now = now + Hours(2);
    Told<SingleSongResponse> told;
    // All three calls go out with the expired token and are refused. They must wait for one shared
    // refresh and then be repeated, which makes three 401s, one refresh and three 200s.
    for (int i = 0; i < 3; ++i) Client().GetSong(kSong, told.OnError(), told.OnSuccess());
    Wait([&] { return told.Count() == 3; });
    EXPECT_EQ(told.answers.size(), 3u);
    EXPECT_EQ(Noted("/v4/refresh 200"), 1);
    EXPECT_EQ(Noted("song-0002 401"), 3);
    EXPECT_EQ(Noted("song-0002 200"), 3);

    now = now + Hours(2);
    TheWeb().faults.Set("/refresh", "silent");
    EXPECT_EQ(Search(Client().SearchSong("joy")).ResponseCode, 1000);
    // One of the two is the sign-in at the start of the test.
    EXPECT_EQ(Noted("/v4/init 200"), 2) << "a refresh that stays silent is followed by a sign-in";
}

TEST_F(Content, AnswersEveryCallOnce) {
    SignIn();
    // Each pair is a fault and the ResponseCode the search must report for it. The search still
    // ends in OnSuccess, with no data, whereas the song, artist and download calls report the same
    // faults through OnError.
    for (const auto& [fault, code] : {std::pair{"204", 0},
                                      {"401", 3007},
                                      {"500", 3007},
                                      {"silent", 408},
                                      {"cut", 0},
                                      {"garbage", 0},
                                      {"offline", 0}}) {
        // Being offline is a state of the device, not a fault of the web. This case has to stay
        // last, because nothing in the loop sets the network back.
        if (fault == std::string_view("offline")) engine::TheDevice().network = engine::Network::None;
        else TheWeb().faults.Set("/v4/", fault);
        Told<SingleSongResponse> song;
        Told<ArtistResponse> artists;
        // These two calls are only started here; the waiting inside Search and Download drives the
        // frames in which they finish.
        Client().GetSong(kSong, song.OnError(), song.OnSuccess());
        Client().SearchArtist("", "name", 0, 0, "", "", artists.OnError(), artists.OnSuccess());
        const SearchSongResponse found = Search(Client().SearchSong("joy"));
        EXPECT_EQ(found.ResponseCode, code) << fault;
        EXPECT_TRUE(found.data.empty());
        EXPECT_EQ(Download().errors.size(), 1u) << fault;
        EXPECT_EQ(song.errors, std::vector<std::string>{"SingleSongResponse is null"}) << fault;
        EXPECT_EQ(artists.errors, std::vector<std::string>{"ArtistResponse is null"}) << fault;
        EXPECT_EQ(song.Count() + artists.Count(), 2u);
    }
    // An exception from the game's own success callback must be logged and must not lead to
    // OnError as well, which would make this 2.
    int calls = 0;
    Client()
        .SearchSong("x")
        .OnSuccess([&](const auto&) { ++calls, throw std::runtime_error("mine"); })
        .OnError([&](const auto&) { ++calls; })
        .Run();
    Frames(3);
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(log.Has("Your Game has an error, please check it: mine"));
}

TEST_F(Content, DownloadsOnceAndThenServesItsCopyEvenOffline) {
    TheWeb().hosts.Set("api.noctavia.example", "loopback");
    SignIn();
    const DownloadInfo fetched = Download().answers.at(0);
    EXPECT_TRUE(fetched.bytes.starts_with("MThd"));
    EXPECT_TRUE(fetched.url.starts_with("https://media.noctavia.example/"));
    // The second download is answered from the copy on disk, so it carries this marker instead of
    // a link and the service is not asked for the song again.
    EXPECT_EQ(Download().answers.at(0).url, "LocalCache - NA");
    EXPECT_EQ(Noted("/v4/song/song-0002 200"), 1);
    EXPECT_EQ(Download("no such slot").errors.at(0), "Content does not found for slotId");
    // Sent as they are, the slash and the question mark would change the path and query of the
    // address. The expected answer is the plain one for an unknown song.
    EXPECT_EQ(Download("chart", "no/such?song").errors.at(0), "Song does not found");

    NextRun();
    // There is no sign-in in this run, so the bytes can only come from the copy kept by the
    // previous one.
    engine::TheDevice().network = engine::Network::None;
    EXPECT_EQ(Download().answers.at(0).bytes, fetched.bytes);
}

TEST_F(Content, TurnsToTheBackupLinkAndLeavesNoHalfFile) {
    std::filesystem::create_directory(folder + "/content");
    // A part file left by an earlier process has to be cleared away too, or the folder would not
    // be empty below.
    std::ofstream(folder + "/content/left-by-a-kill.mid.1.part") << "MT";
    SignIn();
    for (const auto& [useEngine, fault, backupAttempts] :
         {std::tuple{false, "cut", 2}, {true, "garbage", 3}, {false, "silent", 2}}) {
        Client().SetUseEngineDownloader(useEngine);
        TheWeb().faults.Set("//media", fault);
        // The counts add up over the whole run, so each round takes them before its download and
        // later looks at the difference.
        const auto main = Noted("GET https://media."), backup = Noted("GET https://media-backup.");
        const std::string error = Download().errors.at(0);
        EXPECT_EQ(error == "Download request is timeout", fault == std::string_view("silent"));
        EXPECT_EQ(Noted("GET https://media.") - main, 3);
        EXPECT_EQ(Noted("GET https://media-backup.") - backup, backupAttempts);
        EXPECT_TRUE(std::filesystem::is_empty(folder + "/content")) << fault;
    }
    TheWeb().faults.Set("//media", "ok");
    // The shorter pattern matched both hosts and is now set to ok. With the dot it matches the
    // main host alone, because the backup's name goes on with a hyphen.
    TheWeb().faults.Set("//media.", "500");
    EXPECT_TRUE(Download().answers.at(0).url.starts_with("https://media-backup."));
}

TEST_F(Content, KeepsEveryNameFromTheServiceInItsOwnFolder) {
    SignIn();
    TheWeb().hosts.Set("media.noctavia.example", "https://media.noctavia.example");
    std::set<std::string> paths;
    // These names try to climb out of the folder, to pass for a folder, or to clash, as the two
    // cover.png do. The four backslashes are two in the string and a single one once the JSON is
    // read.
    for (const std::string url :
         {"ProfileService", "../ProfileService", "a/..", "a/", "..\\\\x", "a/cover.png", "b/cover.png"}) {
        CannedServer::Install([url](const engine::Exchange&) {
            return CannedServer::Reply{
                200, R"({"contents": [{"slot_id": ")" + Slot("chart") + R"(", "content_url": ")" + url + "\"}]}"};
        });
        // The song id changes with the number of paths, so each round is a new download and not
        // the cached copy of the last one.
        const std::filesystem::path path =
            Download("chart", "song" + std::to_string(paths.size())).answers.at(0).localPath;
        // The canonical path has its links and dots resolved, so this compares where the file
        // really lies.
        EXPECT_EQ(std::filesystem::canonical(path).parent_path(), folder + "/content") << url;
        EXPECT_TRUE(paths.insert(path).second) << url;
    }
}

TEST_F(Content, SpansShareTheirFateWithTheirChildren) {
    const zrm::ActivityPtr root = zrm::Activity::Root("root", 1), child = root->CreateChild("child");
    // Read before the root is shifted by 250, because that shift must move the running child as
    // well.
    const std::int64_t start = child->Trace().start;
    // A killed span must leave no note at all.
    root->CreateChild("needless")->KillEvent();
    child->SetCDNName("flex").SetStatusCode(500);
    root->SetDeltaTime(250);
    // Finishing the root also ends the child that is still open, with the same error, so two notes
    // end in broken. Only the root records the place of the error.
    root->FinishSpan("broken");
    // The root is over by now, so this child must stay out of the notes even though it is finished
    // properly.
    root->CreateChild("late")->FinishSpan();
    EXPECT_EQ(child->Trace().start, start + 250);
    EXPECT_EQ(child->Trace().errorMessage, "broken");
    EXPECT_TRUE(child->Trace().errorPlace.empty());
    EXPECT_TRUE(root->Trace().errorPlace.starts_with("ContentClientTest.cpp:"));
    EXPECT_EQ(root->Trace().attributes.At("download.cdn_name").text, "flex");
    EXPECT_EQ(Noted(" ms broken"), 2);
    EXPECT_EQ(Noted("needless") + Noted("late"), 0);
    // With 0 as its second argument a root is not sampled; the 1 above keeps the other spans in
    // the notes.
    EXPECT_FALSE(zrm::Activity::Root("never", 0)->Trace().samplingStatus);
}

TEST_F(Content, SessionsReportOneThresholdASecond) {
    // The session reads its position through a lambda that refers to this variable, so assigning
    // to it moves the playback.
    float time = 20;
    engine::Create("sessions")
        .Add<zrm::SessionManager>()
        .NewSession("z", "url", {[] { return true; }, [&] { return time; }}, 20)
        ->StartSession("first");
    // One session goes through all the cases in order, so the counts add up. The jump from 35 to
    // 75 brings one report and the step back to 10 none.
    for (const auto& [position, reports] :
         {std::pair{34.0f, 0}, {35.0f, 1}, {75.0f, 2}, {10.0f, 2}, {76.0f, 3}, {200.0f, 3}}) {
        time = position;
        Frames(2);
        EXPECT_EQ(Noted("threshold_level"), reports) << position;
    }
}

TEST(ContentUtils, DetectDelimitersAndMaskTexts) {
    using Lines = std::vector<std::string>;
    // Lines of three and four fields still pass as comma-separated, and the blank line does not
    // matter. With three and five fields the expected answer is Tab.
    EXPECT_EQ(zrm::Utils::GetDelimiter(Lines{"a,b,c", "", "1,2,3,4"}), zrm::Delimiter::Comma);
    EXPECT_EQ(zrm::Utils::GetDelimiter(Lines{"a,b,c", "1,2,3,4,5"}), zrm::Delimiter::Tab);
    // The short text keeps its first four characters and gets a star for each of the other three.
    // The longer one hides seven characters behind four stars, so its length does not show.
    EXPECT_EQ(zrm::Utils::MaskingString("abcdefg", 2, 2), "abcd***");
    EXPECT_EQ(zrm::Utils::MaskingString("abcdefghijk", 2, 2), "ab****jk");
}

}  // namespace

/*
 * Sends real requests to the local server and checks what becomes of the answer: text, header,
 * file or error. Answers are delivered by frames, so the helpers run frames until a request is
 * done, and a request is never done right after it is sent. The last test swaps the network for a
 * transport that answers immediately, to show that this holds there too. Files go to a temporary
 * folder that is removed after each test.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <thread>

#include "../../Await.h"
#include "TestServer.h"
#include "engine/base/Log.h"
#include "engine/files/FileWriter.h"
#include "engine/files/Settings.h"
#include "engine/time/Clock.h"
#include "engine/time/FrameLoop.h"
#include "engine/web/AnswerBody.h"
#include "engine/web/Web.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

struct WebRequestTest : testing::Test {
    WebRequestTest() { fs::create_directories(folder); }
    // The run ends while its folder is still there, and only then is the folder removed.
    ~WebRequestTest() override {
        PerRunBase::EndRun();
        fs::remove_all(folder);
    }
    static void Frame() {
        // The network needs real time, which the frame loop's own step does not provide.
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
        TheFrameLoop().Run(0.002);
    }
    // ASSERT_TRUE needs a function without a result, so the waiting is kept apart from Ask.
    static void Await(const WebRequestRef& request) {
        ASSERT_TRUE(::Await([&] { return request->Done(); }, &Frame));
    }
    static WebRequestRef Ask(WebRequestRef request) {
        (void)request->Send();
        EXPECT_FALSE(request->Done());
        Await(request);
        return request;
    }
    std::string Write(const std::string& name, const std::string& text) const {
        // The stream is a temporary and closes with this statement, so the file is complete when
        // its path is returned.
        std::ofstream(folder + name) << text;
        return folder + name;
    }
    static std::string Read(const std::string& path) {
        std::ifstream file(path);
        return {std::istreambuf_iterator<char>(file), {}};
    }
    // The slash at the end lets names be appended directly.
    const std::string folder = testing::TempDir() + "web test/";
    TestServer server;
};

TEST_F(WebRequestTest, EveryMethodArrivesWithItsBodyAndHeaders) {
    const std::string url = server.Url("/echo");
    EXPECT_EQ(Ask(WebRequest::Get(url))->Text(), "GET  ");
    EXPECT_EQ(Ask(WebRequest::Delete(url))->Text(), "DELETE  ");
    EXPECT_EQ(Ask(WebRequest::Put(url, "b", "t"))->Text(), "PUT t b");
    EXPECT_EQ(Ask(WebRequest::PostJson(url, "{}"))->Text(), "POST application/json {}");
    // A blank becomes %20 and not a plus, and é is escaped as its two UTF-8 bytes.
    EXPECT_EQ(Ask(WebRequest::PostForm(url, {{"a", "1 &"}, {"b", "é"}}))->Text(),
              "POST application/x-www-form-urlencoded a=1%20%26&b=%C3%A9");
    auto request = WebRequest::Get(url);
    request->SetHeader("access-key", "k");
    // The server sends X-Key: the case of a header's name does not matter.
    EXPECT_EQ(Ask(request)->Header("x-key"), "k");
    // A line break in the value would begin another header.
    EXPECT_THROW(request->SetHeader("a", "b\r\nc: d"), std::invalid_argument);
    request = Ask(WebRequest::Head(url));
    EXPECT_TRUE(request->Succeeded());
    EXPECT_EQ(request->Text(), "");
}

TEST_F(WebRequestTest, PackedAnswersAreUnpacked) {
    for (const char* how : {"gzip", "deflate", "br"}) {
        EXPECT_EQ(Ask(WebRequest::Get(server.Url("/packed/") + how))->Text(), "tiles fall, tiles fall, tiles fall")
            << how;
    }
    // The server sends zlib bytes under this name. An answer that cannot be unpacked counts as a
    // failure of the network, not as text.
    EXPECT_TRUE(Ask(WebRequest::Get(server.Url("/packed/BR")))->NetworkError()) << "packed otherwise than it says";
}

TEST_F(WebRequestTest, ErrorsOfServerAndNetworkDiffer) {
    auto request = Ask(WebRequest::Get(server.Url("/error")));
    EXPECT_TRUE(request->HttpError());
    EXPECT_FALSE(request->NetworkError());
    EXPECT_EQ(request->Status(), 503);
    // An error of the server still has a readable body.
    EXPECT_EQ(request->Text(), "come back later");
    EXPECT_NE(request->Error().find("503"), std::string::npos);
    // In order: a connection that breaks off, a port where no server listens, a scheme that is not
    // for the web, two texts that are no URL, and a redirect without end. All must end with a
    // message and not throw.
    for (const std::string& url : {server.Url("/half"), std::string("http://127.0.0.1:1/"), std::string("ftp://a/b"),
                                   std::string("nonsense"), std::string(), server.Url("/round")}) {
        request = Ask(WebRequest::Get(url));
        EXPECT_TRUE(request->NetworkError()) << url;
        EXPECT_NE(request->Error(), "") << url;
    }
}

TEST_F(WebRequestTest, ALoginPageIsNoAnswerOfTheServer) {
    const std::string file = Write("kept", "old");
    auto request = WebRequest::Get(server.Url("/login"));
    request->SaveTo(file);
    Ask(request);
    // The status is a success, but a page where none was expected comes from something between,
    // such as a hotspot's login. Its text can be read, yet it must not replace the saved file.
    EXPECT_TRUE(request->NetworkError());
    EXPECT_EQ(request->Text(), "<html>");
    EXPECT_EQ(Read(file), "old");
    EXPECT_TRUE(Ask(WebRequest::Head(server.Url("/login")))->Succeeded()) << "any web server tells the time";
}

TEST_F(WebRequestTest, CanBeAbortedAndTimedOutOnTheWay) {
    auto request = WebRequest::Get(server.Url("/half"));
    int ends = 0;
    (void)request->Send([&](WebRequest&) { ++ends; });
    while (request->Received() == 0) Frame();
    // The server pauses after these 1000 of 2000 bytes, which leaves a second in which to abort.
    EXPECT_EQ(request->Received(), 1000);
    EXPECT_NEAR(request->Progress(), 0.5, 0.01);
    request->Abort();
    // Aborting only marks the request. The next frame ends it and calls the listener, once.
    EXPECT_FALSE(request->Done());
    Frame();
    EXPECT_TRUE(request->NetworkError());
    EXPECT_EQ(ends, 1);

    request = WebRequest::Get(server.Url("/half"));
    request->SetTimeout(60);
    (void)request->Send();
    Frame();
    // A timeout can be shortened on the way. This one is over well before the server breaks off
    // after its second, so the message tells which of the two ended it.
    request->SetTimeout(0.05f);
    Await(request);
    EXPECT_TRUE(request->NetworkError());
    EXPECT_EQ(request->Error(), "the request timed out");
}

TEST_F(WebRequestTest, OnlyWholeSuccessesBecomeFiles) {
    const auto save = [&](const std::string& path, const std::string& file) {
        auto request = WebRequest::Get(server.Url(path));
        request->SaveTo(folder + file);
        return Ask(request);
    };
    // What went to the file is not kept as text, and the missing folder "new" is made.
    EXPECT_EQ(save("/large", "new/large")->Text(), "");
    EXPECT_EQ(fs::file_size(folder + "new/large"), 1'000'000u);
    Write("old", "old");
    // The error's body stays readable as text and does not touch the file.
    EXPECT_EQ(save("/error", "old")->Text(), "come back later");
    EXPECT_TRUE(save("/half", "old")->NetworkError());
    EXPECT_EQ(Read(folder + "old"), "old");
    // "old" is a file, so no folder can be made there, and the request fails though the server
    // answered well.
    EXPECT_FALSE(save("/large", "old/below a file")->Succeeded());
    // These are "new" and "old".
    EXPECT_EQ(std::distance(fs::directory_iterator(folder), {}), 2);  // no temporary files stay
}

// A few packed bytes can be any length.
TEST_F(WebRequestTest, AnswersEndSomewhere) {
    const auto inMemory = Ask(WebRequest::Get(server.Url("/packed/zeros")));
    // The 65 MB unpacked are more than an answer in memory may have, and nothing of them is kept.
    EXPECT_TRUE(inMemory->NetworkError());
    EXPECT_EQ(inMemory->Text(), "");

    Exchange download;
    download.saveTo = folder + "long";
    download.status = 200;
    // Written to directly, without a server, to reach the limit of a file quickly.
    AnswerBody body(download);
    const std::string megabyte(1 << 20, 'x');
    int taken = 0;
    while (taken < 1000 && body.Write(megabyte)) ++taken;
    // 256 pieces of a megabyte fit, and the next is refused. The refusal also removes what was
    // already written.
    EXPECT_EQ(taken, 256);
    EXPECT_NE(download.error, "");
    EXPECT_TRUE(fs::is_empty(folder));
}

// It is at the disk later than the answer when much is being written.
TEST_F(WebRequestTest, AnOlderDeletionLeavesTheNewFile) {
    const std::string file = Write("file", "old");
    // These writes wait ahead of the deletion, so it is likely still pending when the answer is
    // saved.
    for (int i = 0; i < 100; ++i) TheFileWriter().Write(folder + std::to_string(i), "slow");
    TheFileWriter().Delete(file);
    auto request = WebRequest::Get(server.Url("/echo"));
    request->SaveTo(file);
    EXPECT_TRUE(Ask(request)->Succeeded());
    // Lets everything that waits reach the disk first. A deletion that came too late would show
    // here.
    TheFileWriter().Flush();
    EXPECT_EQ(Read(file), "GET  ");
}

TEST_F(WebRequestTest, HostsCanBeFoldersAndOtherServers) {
    Write("a song", "la");
    // The capital makes no difference: the requests below ask for files.test.
    TheWeb().hosts.Set("Files.test", folder);
    // A host can also be mapped by a setting, here to the test server.
    TheSettings().Set("web.hosts.songs.test", server.Url());
    // For a folder the path is unescaped and the query left out.
    EXPECT_EQ(Ask(WebRequest::Get("https://files.test/a%20song?v=2"))->Text(), "la");
    EXPECT_EQ(Ask(WebRequest::Get("http://files.test/none"))->Status(), 404);
    // The escaped dots would lead back to the song, which exists. The answer is 404 all the same,
    // so a path cannot climb by way of them.
    EXPECT_EQ(Ask(WebRequest::Get("http://files.test/x/%2e%2e/a%20song"))->Status(), 404);
    // The usual port of https does not hide the host from the map.
    EXPECT_EQ(Ask(WebRequest::Get("https://songs.test:443/echo"))->Text(), "GET  ");
    EXPECT_EQ(Ask(WebRequest::Get("https://songs.test/away"))->Text(), "GET  ");
    EXPECT_EQ(Ask(WebRequest::PostJson("https://songs.test/away", "{}"))->Text(), "GET  ");  // by way of the map again
    EXPECT_EQ(Ask(WebRequest::Get("file://" + folder + "a song"))->Status(), 404) << "nobody has chosen it";
    TheWeb().hosts.AllowFile(folder + "a song");
    EXPECT_EQ(Ask(WebRequest::Get("file://" + folder + "a song"))->Text(), "la");
    // One allowed file does not open the way to its neighbours.
    EXPECT_EQ(Ask(WebRequest::Get("file://" + folder + "a song/../other"))->Status(), 404);
    // An answer from the disk can be saved like one from a server.
    auto copy = WebRequest::Get("file://" + folder + "a song");
    copy->SaveTo(folder + "copy");
    EXPECT_TRUE(Ask(copy)->Succeeded());
    EXPECT_EQ(Read(folder + "copy"), "la");
}

TEST_F(WebRequestTest, DamagedAnswersGiveNoPictureAndNoSound) {
    const LogCapture log;
    const auto request = Ask(WebRequest::Get(server.Url("/large")));
    EXPECT_FALSE(request->AsClip());
    EXPECT_FALSE(request->AsTexture());
    // The body is a million times x. Each of the two attempts gives nothing and leaves a line in
    // the log instead of throwing.
    EXPECT_GE(log.lines.size(), 2u);
}

// The address is taken by value, because the coroutine goes on after the caller's temporary is
// gone. The second request is sent only when the first is over.
Task<std::string> AskTwice(std::string url) {
    const auto first = WebRequest::Get(url), second = WebRequest::Get(url);
    co_await first->Send();
    co_await second->Send();
    co_return first->Text() + second->Text();
}
TEST_F(WebRequestTest, CanBeAwaited) {
    const Task<std::string> task = AskTwice(server.Url("/echo"));
    while (!task.Done()) Frame();
    EXPECT_EQ(task.Result(), "GET  GET  ");
}

// Answers by itself, at once.
struct Oracle : Transport {
    // The exchange is already over when this returns, the earliest that an answer can come.
    void Send(std::shared_ptr<Exchange> exchange) override {
        exchange->status = 200;
        exchange->answer = exchange->url;
        exchange->over = true;
    }
};
TEST_F(WebRequestTest, EvenAnswersAtOnceComeWithALaterFrame) {
    TheWeb().SetTransport(std::make_unique<Oracle>());
    std::vector<std::uint64_t> frames;
    (void)WebRequest::Get("http://a")->Send([&](WebRequest&) {
        frames.push_back(TheClock().frame);
        (void)WebRequest::Get("http://b")->Send([&](WebRequest&) { frames.push_back(TheClock().frame); });
    });
    // The listener was not called from within Send, so a caller can finish its own work first.
    EXPECT_TRUE(frames.empty());
    for (int i = 0; i < 3; ++i) Frame();
    // The second request is sent from the first one's listener in frame 1 and still has to wait
    // for frame 2.
    EXPECT_EQ(frames, (std::vector<std::uint64_t>{1, 2}));
}

}  // namespace
}  // namespace engine

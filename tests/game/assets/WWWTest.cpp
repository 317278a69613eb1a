// Downloads as the game asks for them.
#include <nlohmann/json.hpp>

#include "../TestRun.h"
#include "engine/draw/Texture.h"
#include "engine/web/Web.h"
#include "game/assets/web/SVRequest.h"
#include "game/assets/web/WWW.h"

using namespace game;

namespace {

// Answers with what was asked, as a JSON object.
struct Echo : engine::Transport {
    // The end of the address picks the case: "missing" gets a 404, and "plain" gets a body that is
    // not JSON. The exchange is over before Send returns.
    void Send(std::shared_ptr<engine::Exchange> exchange) override {
        exchange->status = exchange->url.ends_with("missing") ? 404 : 200;
        // Set for a 200 as well, so error() has to go by the status: the first test expects it to
        // be empty.
        exchange->statusLine = "404 Not Found";
        exchange->answer = "{\"" + exchange->method + "\": \"" + exchange->body + "\"}";
        if (exchange->url.ends_with("plain")) exchange->answer = "hello";
        for (const auto& [name, value] : exchange->headers) {
            // A request header "Length" comes back as content-length, which lets a test choose
            // what size() reports.
            if (name == "Length") exchange->answerHeaders.emplace_back("content-length", value);
        }
        exchange->over = true;
    }
};

struct Downloads : TestRun {
    Downloads() { engine::TheWeb().SetTransport(std::make_unique<Echo>()); }
    // Insists that the request is still waiting at first, so call it once per request and before
    // any frames have run. The limit of ten rounds makes a request that never ends fail the test
    // instead of hanging it.
    void Await(auto& request) {
        EXPECT_TRUE(request.keepWaiting());
        for (int i = 0; i < 10 && request.keepWaiting(); ++i) Frames();
        EXPECT_TRUE(request.isDone());
    }
    engine::LogCapture log;
};

}  // namespace

TEST_F(Downloads, BecomeOnlyWhatTheyWereAskedFor) {
    WWW bytes("http://songs.test/plain", WWWType::Bytes);
    Await(bytes);
    EXPECT_EQ(bytes.text(), "hello");
    EXPECT_EQ(bytes.bytes().size(), 5u);
    // Five bytes arrived, yet the size is 0, because it is read from the content-length header and
    // none was sent.
    EXPECT_EQ(bytes.size(), 0u);
    EXPECT_EQ(bytes.error(), "");
    EXPECT_TRUE(log.lines.empty());

    auto cover = WWW::Get<engine::Texture>("http://songs.test/plain");
    Await(cover);
    EXPECT_EQ(cover.text(), "");
    EXPECT_TRUE(log.Has("Error: Request type: Texture not match with getting value: text"));
    EXPECT_FALSE(cover.texture());
}

TEST_F(Downloads, SendWhatTheyAreGivenAndSayWhatWentWrong) {
    WWW post("http://songs.test/post", "abc", {{"Length", "12"}});
    Await(post);
    EXPECT_EQ(post.text(), R"({"POST": "abc"})");
    // The 12 comes from the echoed header; the body itself has 15 characters.
    EXPECT_EQ(post.size(), 12u);
    WWW missing("http://songs.test/missing", WWWType::Normal);
    Await(missing);
    EXPECT_EQ(missing.error(), "404 Not Found");
}

TEST_F(Downloads, BundlesAreFetchedOnceForEachVersion) {
    const std::string url = "http://songs.test/plain";
    // Loops by itself because Await would demand that the bundle is still waiting at first.
    const auto sizeOf = [&](int version) {
        WWW bundle = WWW::LoadFromCacheOrDownload(url, version);
        while (bundle.keepWaiting()) Frames();
        EXPECT_EQ(bundle.url(), url);
        return bundle.assetBundle().size();
    };
    EXPECT_EQ(sizeOf(1), 5u);
    // With the host redirected, version 1 still has its 5 bytes, so they come from the kept copy.
    // Version 2 is a separate entry that has to be fetched, and it comes back empty.
    engine::TheWeb().hosts.Set("songs.test", folder + "/nothing");
    EXPECT_EQ(sizeOf(1), 5u);
    EXPECT_EQ(sizeOf(2), 0u);
}

TEST_F(Downloads, WithoutARequestAreEmptyAndOver) {
    WWW none(engine::WebRequestRef(), WWWType::Normal);
    EXPECT_FALSE(none.keepWaiting());
    EXPECT_EQ(none.text(), "");
    EXPECT_EQ(none.error(), "");
    EXPECT_EQ(none.size(), 0u);
    none.Dispose();
    std::string said;
    for (const auto& line : log.lines) said += line.text + "|";
    // The lines stand in the order of the calls, the first one from the constructor. Of the calls
    // above, size() alone logs nothing.
    EXPECT_EQ(said,
              "request should not null|WebRequest null while keepWaiting|WebRequest null while get text|"
              "WebRequest null while get error|WebRequest null while dispose|");
}

TEST_F(Downloads, FormsAreAnsweredByObjects) {
    // Names and values alternate in the list, which is why the odd count at the end of this test
    // throws.
    SVRequest form("http://songs.test/form", {"a", "1", "b", "2"});
    Await(form);
    ASSERT_TRUE(form.data);
    EXPECT_EQ(form.data->at("POST"), "a=1&b=2");

    // A form without fields sends the clock in whole milliseconds instead: 1.2345 s becomes
    // t=1234.
    engine::TheClock().time = 1.2345;
    SVRequest timed("http://songs.test/form", {});
    Await(timed);
    EXPECT_EQ(timed.data->at("POST"), "t=1234");

    // The first address fails by its status, the second because "hello" cannot be read as JSON.
    for (const char* bad : {"http://songs.test/missing", "http://songs.test/plain"}) {
        SVRequest failed(bad, {});
        Await(failed);
        EXPECT_TRUE(failed.isError() && !failed.data) << bad;
    }
    EXPECT_THROW(SVRequest("http://songs.test/form", {"a"}), std::invalid_argument);
}

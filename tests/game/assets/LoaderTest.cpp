#include <fstream>

#include "../TestRun.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"
#include "engine/files/Resources.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/web/Web.h"
#include "game/assets/Resources2.h"
#include "game/assets/downloads/DownloadFileUtil.h"
#include "game/assets/sequences/LoadingProcess.h"
#include "game/ui/images/LoadWebImage.h"

using namespace engine;
using namespace game;

namespace {

// Keeps requests waiting until the test lets it answer. NUMBER.png is a picture that many pixels wide.
struct SlowServer : Transport {
    void Send(std::shared_ptr<Exchange> exchange) override {
        open.push_back(std::move(exchange));
        most = std::max(most, open.size());
        ++asked;
    }
    void AnswerLast() {
        if (open.empty()) return;
        const int width = std::atoi(open.back()->url.c_str() + open.back()->url.rfind('/') + 1);
        const std::vector<std::uint8_t> file = Pixels(width, 1).Png();
        AnswerExchange(*open.back(), 200, width ? std::string(file.begin(), file.end()) : "no picture");
        open.pop_back();
    }
    std::vector<std::shared_ptr<Exchange>> open;
    std::size_t most = 0, asked = 0;
};

struct GeneralLoader : TestRun {
    GeneralLoader() { Serve(); }
    void Serve() {
        auto made = std::make_unique<SlowServer>();
        server = made.get();
        TheWeb().SetTransport(std::move(made));
    }
    bool Until(const std::function<bool()>& isDone) {
        for (int i = 0; i < 5000 && !isDone(); ++i) {
            Frames(1, 0.002);
            server->AnswerLast();
        }
        return isDone();
    }
    static std::string Cover(int width) { return "https://covers.test/" + std::to_string(width) + ".png"; }
    static LoadWebImage& Row() {
        Entity& row = Create("Row");
        row.Add<Image>();
        LoadWebImage& loader = row.Add<LoadWebImage>();
        loader.defaultSprite = Sprite::Make(Texture::Make(Pixels(500, 1)));
        return loader;
    }
    static int Shown(const LoadWebImage& row) { return row.Owner().Get<Image>()->sprite->GetTexture()->Width(); }

    SlowServer* server = nullptr;
    LogCapture log;
};

TEST_F(GeneralLoader, AHundredCoversComeFiveAtATimeAndOnlyOnce) {
    const auto showAll = [&] {
        std::vector<LoadWebImage*> rows;
        int done = 0;
        for (int width = 1; width <= 100; ++width) {
            rows.emplace_back(&Row())->UpdateImageURL(Cover(width), [&] { ++done; });
        }
        ASSERT_TRUE(Until([&] { return done == 100; }));
        for (int width = 0; const LoadWebImage* row : rows) EXPECT_EQ(Shown(*row), ++width);
    };
    showAll();
    EXPECT_EQ(server->most, 5u);
    EXPECT_EQ(server->asked, 100u);
    NextRun();
    Serve();
    showAll();
    EXPECT_EQ(server->asked, 0u);
}

TEST_F(GeneralLoader, ARecycledRowNeverShowsItsEarlierPicture) {
    LoadWebImage& row = Row();
    row.UpdateImageURL(Cover(1));
    Frames(3);
    row.UpdateImageURL(Cover(2));
    Frames(3);
    Until([&] {
        EXPECT_NE(Shown(row), 1);
        return Resources2::Api().Running() == 0;
    });
    Frames(3);
    EXPECT_EQ(Shown(row), 2);

    bool isOver = false;
    row.UpdateImageURL("https://covers.test/damaged.png", [&] { isOver = true; });
    ASSERT_TRUE(Until([&] { return isOver; }));
    EXPECT_EQ(Shown(row), 500);
}

TEST_F(GeneralLoader, AllWhoShareAFailedRequestHearOfIt) {
    int errors = 0;
    for (int i = 0; i < 3; ++i) {
        Resources2::Load_WebCache<Texture>("https://covers.test/damaged.png", {}, [&](auto&) { ++errors; })->globalId =
            "one";
    }
    EXPECT_TRUE(Until([&] { return errors == 3; }));
    EXPECT_EQ(server->asked, 1u);
}

TEST_F(GeneralLoader, ABundleThatIsCutOrDamagedIsAnError) {
    const std::string bundles = folder + "/server", file = bundles + "/unc/Android/styles/aurora.z";
    const std::string whole = *TheResources().Read("bundles/unc/Android/styles/aurora", ".z");
    std::filesystem::create_directories(bundles + "/unc/Android/styles");
    std::ofstream(bundles + "/unc/Android/Android.z") << *TheResources().Read("bundles/unc/Android/Android", ".z");
    const auto loads = [&](const std::string& served) {
        std::ofstream(file) << served;
        NextRun();
        Serve();
        TheWeb().hosts.Set("bundles.test", bundles);
        Resources2::Api().config.urlConfig.assetBundleFullURL = "https://bundles.test/";
        const auto request = Resources2::Load_AssetBundle<AssetBundle>("styles/aurora");
        EXPECT_TRUE(Until([&] { return request->isDone(); }));
        return request->isComplete();
    };
    std::string damaged = whole;
    damaged[whole.size() / 2] ^= 0x55;
    EXPECT_FALSE(loads(whole.substr(0, whole.size() / 2)));
    EXPECT_FALSE(loads(damaged));
    EXPECT_FALSE(loads(""));
    EXPECT_TRUE(loads(whole));
    EXPECT_TRUE(loads("")) << "from the cache";
}

TEST_F(GeneralLoader, AStalledDownloadIsTriedAgain) {
    const auto download = DownloadFileUtil::OnDownloadFile({.url = Cover(1), .secondTimeout = 0.05f, .maxRetry = 1});
    for (int i = 0; i < 100 && server->asked < 2; ++i) Frames(1, 0.01);
    ASSERT_TRUE(Until([&] { return download.Done(); }));
    EXPECT_TRUE(download.Result());
    EXPECT_EQ(server->asked, 2u);
}

TEST_F(GeneralLoader, ASequenceGoesOnAfterAProcessThatHangs) {
    struct Process : ILoadingProcess {
        explicit Process(bool ends) : ILoadingProcess("Process", kSequencesTimeOut), ends_(ends) {}
        void Run() override {
            if (ends_) CompleteProcess();
        }
        bool ends_;
    };
    const LoadingProcess hangs = std::make_shared<Process>(false), ends = std::make_shared<Process>(true);
    const LoadingProcess all = LoadingProcessBuilder(nullptr).AddProcesses({hangs, ends}).BuildSequence(1);
    all->StartProcess();
    Frames(50);
    EXPECT_EQ(ends->Status(), ProcessStatus::NotStarted);
    Frames(30);
    EXPECT_EQ(ends->Status(), ProcessStatus::Completed);
    EXPECT_EQ(all->Status(), ProcessStatus::Completed);
}

}  // namespace

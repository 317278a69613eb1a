// Catalogues and assets by address: who waits for what, who hears of it, and how long it is held.
#include "AssetRun.h"
#include "engine/host/Device.h"
#include "engine/scene/Template.h"

using namespace game;
using engine::Ref;
using engine::Template;

namespace {

const char* const kBuiltIn = R"({ "groups": [
    { "label": "round", "assets": { "Moon": "t/Moon", "Drum": "t/Drum" } },
    { "label": "bright", "assets": { "Moon": "t/Moon", "Star": "t/Star" } },
    { "folder": "templates/views" } ] })";

std::string WithBundle(int version) {
    return R"({ "groups": [{ "bundle": { "name": "far", "url": "https://bundles.noctavia.example", "files": ["Comet.json"],
        "version": )" +
           std::to_string(version) + " } }] }";
}

struct Loading : AssetRun {
    Loading()
        : AssetRun(
              {{"aa/catalog.json", kBuiltIn},
               {"config/Singleton.json", R"({ "Singleton": {}, "AddressablesLoader": { "_assetLoadTimeout": 0.24 } })"},
               {"t/Moon.json", R"({ "name": "Moon" })"},
               {"t/Drum.json", R"({ "name": "Drum" })"},
               {"t/Star.json", R"({ "name": "Star" })"}}) {
        server.files = {
            {"catalog_main.json", WithBundle(1)}, {"extra.json", "{}"}, {"Comet.json", R"({ "name": "Comet" })"}};
    }
    void Start() {
        Loader().Initialize();
        Await(Loader().AsyncWaitForInitialization());
    }
    engine::Task<> Ask(const AddressablesLoader::Key& key, engine::CancelToken token = {}) {
        const auto came = [this](Ref<Template> asset) {
            last = asset;
            told += "+" + asset->Root().name;
        };
        return Loader().LoadAssetAsync<Template>(
            key, came, [this] { told += "-"; }, [this](float) { ++reports; }, token);
    }
    Ref<Template> Load(const std::string& address) {
        last = nullptr;
        Await(Ask(address));
        return last;
    }
    std::string told;
    Ref<Template> last;
    int reports = 0;
    const std::string extra = AddressablesLoader::GetCatalogUrl("extra");
};

}  // namespace

TEST_F(Loading, TwoWaitersShareOneLoadAndOneHandle) {
    Start();
    Await(engine::WhenAll(Ask("Comet"), Ask("Comet")));
    Load("Comet");
    EXPECT_EQ(told, "+Comet+Comet+Comet");
    EXPECT_EQ(server.asked["Comet.json"], 1);
    EXPECT_EQ(Loader().InUseCount(), 1u);
    Loader().Release("Comet");
    Frames();
    EXPECT_FALSE(last);
    EXPECT_EQ(LiveHandles(), 0u);
}

TEST_F(Loading, WhatIsNotKnownFailsOnce) {
    EXPECT_TRUE(Ask(AddressablesLabel::CountryFlags).Done());
    Load("Nothing");
    EXPECT_EQ(told, "--");
    EXPECT_EQ(LiveHandles(), 0u);
}

TEST_F(Loading, ALoadThatComesAfterItsTimeOutHasOnlyFailed) {
    Start();
    server.isSlow = true;
    const engine::Task<> first = Ask("Comet");
    Frames(10);
    const engine::Task<> second = Ask("Comet");  // keeps the load going
    Await(first);
    EXPECT_EQ(told, "-");
    EXPECT_GE(reports, 15);
    server.Answer();
    Await(second);
    Frames(3);
    EXPECT_EQ(told, "-+Comet");
    Loader().Release(*last);
    EXPECT_EQ(LiveHandles(), 0u);
}

TEST_F(Loading, ACancelledWaitLeavesItsLoadRunning) {
    const engine::CancelSource source;
    const engine::Task<> wait = Ask("Moon", source.Token());
    source.Cancel();
    EXPECT_TRUE(wait.Done() && !wait.Failed());
    Frames(3);
    EXPECT_EQ(told, "+Moon");
}

TEST_F(Loading, WhatAPlayLoadedGoesAfterItButItsViewsStay) {
    const Ref<Template> before = Load("Moon");
    Enter(Scenes::GamePlay);
    Load("Moon");
    const Ref<Template> during = Load("Star"), view = Load("MessagePopup");
    Enter(Scenes::GamePlay);  // the next song
    EXPECT_EQ(LiveHandles(), 3u);
    Enter(Scenes::ResultUI);
    EXPECT_EQ(LiveHandles(), 2u);
    EXPECT_TRUE(before && view);
    EXPECT_FALSE(during);
}

TEST_F(Loading, KeysAreMerged) {
    using platform::MergeMode;
    for (const auto& [mode, names] : {std::pair{MergeMode::UseFirst, "MoonDrum"},
                                      {MergeMode::Union, "MoonDrumStar"},
                                      {MergeMode::Intersection, "Moon"}}) {
        std::string each, all;
        Await(Loader().LoadAssetsAsync<Template>(
            {"round", "bright"}, mode, [&](Ref<Template> one) { each += one->Root().name; },
            [&](const AddressablesLoader::List<Template>& list) {
                for (const auto& one : list) all += one.address;
            }));
        EXPECT_EQ(each, names);
        EXPECT_EQ(all, names);
    }
}

TEST_F(Loading, WithoutTheServersCatalogueTheOwnOneServes) {
    server.files.clear();
    Start();
    EXPECT_TRUE(Loader().IsInitialized());
    EXPECT_TRUE(Load("Moon"));
    EXPECT_FALSE(Load("Comet"));
}

TEST_F(Loading, WithoutAnyCatalogueWaitsEndAndLoadsFail) {
    server.files.clear();
    Author("aa/catalog.json", "{ broken");
    Start();
    EXPECT_FALSE(Loader().IsInitialized());
    Await(Loader().EnsureFeatureCatalogLoadedAsync("LavaQuest", "extra"));
    EXPECT_FALSE(Load("Moon"));
}

TEST_F(Loading, AFeaturesCatalogueIsAskedForOnceAndAgainAfterAFailure) {
    Start();
    const auto askTwice = [&] {
        Await(engine::WhenAll(Loader().EnsureFeatureCatalogLoadedAsync("LavaQuest", "lava"),
                              Loader().EnsureFeatureCatalogLoadedAsync("lavaquest", "lava")));
        return server.asked["lava.json"];
    };
    EXPECT_EQ(askTwice(), 1);
    server.files["lava.json"] = R"({ "groups": [{ "assets": { "Lava": "t/Star" } }] })";
    EXPECT_EQ(askTwice(), 2);
    EXPECT_EQ(askTwice(), 2);
    EXPECT_TRUE(Load("Lava"));
}

TEST_F(Loading, ACatalogueIsLateOneFrameAfterItsTimeAndMayStillTurnUp) {
    server.isSlow = true;
    Frames(1, 0.015625);
    const engine::Task<bool> answer = Loader().LoadCatalog(extra, 4 * 0.015625f, false);
    Frames(4, 0.015625);
    EXPECT_FALSE(answer.Done());
    Frames(1, 0.015625);
    EXPECT_FALSE(answer.Done() ? answer.Result() : true);
    EXPECT_TRUE(Loader().LoadCatalog(extra, 5, false).Done()) << "it joins the answer that was given";
    server.Answer();
    Frames(2);
    EXPECT_TRUE(Loader().IsCatalogLoaded(extra));
    EXPECT_EQ(server.asked["extra.json"], 1);
}

TEST_F(Loading, AReleasedCatalogueIsAskedForAnewAndThenNoMore) {
    server.isSlow = true;
    EXPECT_FALSE(Await(Loader().LoadCatalog(extra, 0.05f, true)));
    server.Answer();
    Frames(2);
    EXPECT_FALSE(Loader().IsCatalogLoaded(extra));
    server.isSlow = false;
    const engine::Task<bool> first = Loader().LoadCatalog(extra, 5, true);
    EXPECT_TRUE(Await(Loader().LoadCatalog(extra, 5, true)) && first.Result());
    EXPECT_TRUE(Loader().LoadCatalog(extra, 5, true).Result());
    EXPECT_EQ(server.asked["extra.json"], 2);
}

TEST_F(Loading, WhatWasDownloadedIsThereOfflineUntilItIsOutdated) {
    Start();
    Await(Loader().PreDownloadDependencies("Comet", [&] { told += "there"; }));
    EXPECT_EQ(told, "there");
    NextRun();
    engine::TheDevice().network = engine::Network::None;
    Start();
    EXPECT_TRUE(Load("Comet"));
    EXPECT_EQ(server.asked["Comet.json"], 1);

    NextRun();
    Start();
    server.files["catalog_main.json"] = WithBundle(2);
    Await(Loader().CheckForCatalogUpdates());
    EXPECT_TRUE(Load("Comet"));
    Await(Loader().CleanUnusedBundleCaches());
    EXPECT_FALSE(std::filesystem::exists(folder + "/aa/bundles/far-1"));
    EXPECT_TRUE(std::filesystem::exists(folder + "/aa/bundles/far-2"));
}

TEST_F(Loading, ALateCatalogueServesTheNextRun) {
    const auto version = [] { return platform::TheAddressables().Locate("Comet").at(0).bundle->version; };
    Start();
    NextRun();
    server.isSlow = true;
    server.files["catalog_main.json"] = WithBundle(2);
    Start();
    EXPECT_EQ(version(), 1);
    server.Answer();
    Frames(2);
    NextRun();
    engine::TheDevice().network = engine::Network::None;
    Start();
    EXPECT_EQ(version(), 2);
}

TEST_F(Loading, ACatalogueReachesNoFileOutsideItsBundles) {
    server.files["extra.json"] =
        R"({ "groups": [{ "bundle": { "name": "a", "url": "file:///etc", "files": ["passwd"] } }] })";
    EXPECT_FALSE(Await(Loader().LoadCatalog(extra, 5, true)));
    server.files["extra.json"] =
        R"({ "groups": [{ "bundle": { "name": "../..", "url": "https://bundles.noctavia.example",
        "files": ["../../Comet.json"] } }] })";
    EXPECT_TRUE(Await(Loader().LoadCatalog(extra, 5, true)));
    Await(Loader().PreDownloadDependencies("Comet"));
    EXPECT_TRUE(std::filesystem::exists(folder + "/aa/bundles/..%2F..-1/bundles/Comet.json"));
}

#include "engine/scene/Scenes.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "../../Await.h"
#include "engine/base/AtLoad.h"
#include "engine/base/Log.h"
#include "engine/files/Resources.h"
#include "engine/scene/Assets.h"
#include "engine/scene/StartUp.h"
#include "engine/scene/reading/Needs.h"
#include "engine/time/FrameLoop.h"

using namespace engine;

namespace {

std::string out;

class Guest : public Component {
public:
    std::string name;

protected:
    void OnCreated() override { out += "C" + name; }
    void OnEnabled() override { out += "E" + name; }
    void OnFirstFrame() override { out += "1" + name; }
    void OnDisabled() override { out += "D" + name; }
    void OnDestroyed() override { out += "X" + name; }
    DESCRIBED(Guest, name)
};
class EarlyGuest : public Guest {
public:
    static constexpr int kCreationOrder = -5000;
    DESCRIBED(EarlyGuest)
};
AT_LOAD(RegisterType<Guest>() && RegisterType<EarlyGuest>());

struct ScenesTest : testing::Test {
    ScenesTest() {
        out.clear();
        std::filesystem::create_directories(folder + "/scenes/shop");
        Write("Home", R"([ { "name": "One", "Guest": { "name": "a" } }, { "EarlyGuest": { "name": "b" } } ])");
        Write("shop/Shop", R"({ "Guest": { "name": "s" }, "children": [ { "name": "Inner" } ] })");
        Write("Broken", R"({ "Guest": )");
        TheAssets().AddFolder(folder);
        TheScenes().loaded += [](Scene& scene, SceneMode) { out += "+" + scene.name + " "; };
        TheScenes().unloaded += [](const std::string& name) { out += "-" + name + " "; };
    }
    ~ScenesTest() override {
        PerRunBase::EndRun();
        std::filesystem::remove_all(folder);
    }
    void Write(const std::string& scene, const std::string& text) {
        std::ofstream(folder + "/scenes/" + scene + ".json") << text;
    }
    void Frame() { TheFrameLoop().Run(0.01); }
    bool FramesUntil(const std::function<bool()>& done) {
        return Await(done, [this] { Frame(); });
    }
    const std::string folder = std::filesystem::temp_directory_path() / ("scenes-" + std::to_string(::getpid()));
    LogCapture log;
};

TEST_F(ScenesTest, ASwapEndsTheOldBeforeTheNewBegins) {
    TheScenes().Load("Home");
    EXPECT_EQ(out, "") << "never within the call";
    Frame();
    EXPECT_EQ(out, "CbCaEbEa+Home ");
    Frame();
    out.clear();
    Entity& kept = *TheWorld().Find("One");
    TheWorld().MakePersistent(kept);
    const auto load = TheScenes().Load("shop/Shop");
    Frame();
    EXPECT_EQ(out, "DbXb-Home CsEs+shop/Shop ") << "what is persistent stays";
    EXPECT_EQ(load->Root().Result()->name, "Shop");
    Frame();
    EXPECT_EQ(out.substr(out.size() - 2), "1s");
    EXPECT_EQ(Create("new").GetWorld().SceneOf(*TheWorld().Find("new")), TheScenes().Find("shop/Shop"));
}

TEST_F(ScenesTest, AdditiveScenesComeAndGoBesideTheActiveOne) {
    TheScenes().Load("Home");
    const auto shop = TheScenes().Load("shop/Shop", SceneMode::Additive);
    Frame();
    EXPECT_EQ(TheWorld().ActiveScene().name, "Home");
    // An object belongs to the scene of its topmost parent when that is unloaded.
    TheWorld().Find("Shop/Inner")->SetParent(TheWorld().Find("One"));
    out.clear();
    const Task<> gone = TheScenes().Unload("shop/Shop");
    Frame();
    EXPECT_EQ(out, "1b1a1sDsXs-shop/Shop ");
    EXPECT_TRUE(gone.Done());
    EXPECT_TRUE(TheWorld().Find("One/Inner"));
}

TEST_F(ScenesTest, ActivationMayBeHeldBackAtNineTenths) {
    const auto load = TheScenes().LoadLater("Home");
    load->mayActivate = false;
    EXPECT_LT(load->Progress(), 0.9f);
    ASSERT_TRUE(FramesUntil([&] { return load->Progress() >= 0.9f; }));
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_FLOAT_EQ(load->Progress(), 0.9f);
    EXPECT_EQ(out, "");
    load->mayActivate = true;
    Frame();
    EXPECT_TRUE(load->Done());
    EXPECT_EQ(load->Progress(), 1);
    EXPECT_EQ(out, "CbCaEbEa+Home ");
}

TEST_F(ScenesTest, ABrokenSceneLeavesTheOldOne) {
    TheScenes().Load("Home");
    Frame();
    const auto broken = TheScenes().Load("Broken");
    const auto missing = TheScenes().LoadLater("Missing");
    ASSERT_TRUE(FramesUntil([&] { return missing->Done(); }));
    EXPECT_FALSE(broken->Root().Result());
    EXPECT_TRUE(log.Has("scenes/Broken.json"));
    EXPECT_TRUE(log.Has("no scene Missing"));
    EXPECT_TRUE(TheWorld().Find("One"));
}

const bool later = AtStart(StartPhase::BeforeFirstScene, [] { out += "later "; }, 1);
const bool first = AtStart(StartPhase::BeforeFirstScene, [] {
    out += "first ";
    throw std::runtime_error("broken");
});
const bool other = AtStart(StartPhase::BeforeSplash, [] { out += "other "; });

TEST_F(ScenesTest, FunctionsOfAStartPhaseRunInTheirOrder) {
    RunStartPhase(StartPhase::BeforeFirstScene);
    EXPECT_EQ(out, "first later ");
    EXPECT_TRUE(log.Has("broken"));
}

TEST_F(ScenesTest, WhatIsExpectedIsLoadedBeforeItsScene) {
    const auto write = [this](const std::string& name, const std::string& text) {
        std::filesystem::create_directories(folder + "/templates");
        std::ofstream(folder + "/templates/" + name + ".json") << text;
    };
    write("Inner", "{}");
    write("Card", R"({ "children": [ { "template": "templates/Inner" } ] })");
    write("Torn", R"({ "children": [ )");
    Write("Cards",
          R"({ "children": [ { "template": "templates/Card", "name": "Card" }, { "template": "templates/Torn" } ] })");
    TheAssets().AddFolder(folder);
    std::vector<std::string> names;
    for (const Need& need : NeedsOf(TheResources(), "scenes/Cards", {})) names.push_back(need.name);
    EXPECT_EQ(names, (std::vector<std::string>{"templates/Inner", "templates/Card", "templates/Torn"}));

    LoadsOverFrames() = true;
    TheScenes().Expect("Cards");
    EXPECT_TRUE(FramesUntil([&] { return log.Has("templates/Torn"); })) << "before anybody loads the scene";
    EXPECT_FALSE(TheScenes().Find("Cards"));
    const auto load = TheScenes().LoadLater("Cards");
    EXPECT_TRUE(FramesUntil([&] { return load->Done(); }));
    EXPECT_TRUE(TheWorld().Find("Cards")->Find("Card"));
}

}  // namespace

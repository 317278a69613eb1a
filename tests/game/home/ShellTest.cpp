// The cover between scenes, the loader of panels, the gift on coming home, and the clock of double experience.
#include "../TestRun.h"
#include "engine/base/DateTime.h"
#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/app/SceneManager.h"
#include "game/home/PopupSessionController.h"
#include "game/home/SmoothSwichScene.h"
#include "game/home/list/HomeResultSongListController.h"
#include "game/home/tabs/ContentSceneController.h"
#include "game/home/tabs/PrefabLoader.h"
#include "game/home/widgets/CountDownDoubleExp.h"
#include "game/player/GlobalService.h"

using namespace game;

using Shell = TestRun;

TEST_F(Shell, TheCoverComesCallsAndGoes) {
    SmoothSwichScene& cover = SmoothSwichScene::Instance();
    int covered = 0, lifted = 0;
    cover.ShowFunc([&] { ++covered; });
    Frames(20);
    EXPECT_EQ(covered, 1);
    EXPECT_TRUE(cover.IsCovering());
    cover.Hide(0.2f, [&] { ++lifted; });
    Frames(20);
    EXPECT_EQ(lifted, 1);
    EXPECT_FALSE(cover.IsCovering());
}

TEST_F(Shell, APanelIsMadeOnceForAllWhoAsk) {
    PrefabLoader& loader = engine::TheWorld().Create("Holder").Add<PrefabLoader>();
    std::vector<engine::Entity*> answers;
    const PrefabLoader::Callback note = [&](engine::Entity* panel) { answers.push_back(panel); };
    loader.PrefabPathName = "BATTLE_MODE_TAB_PREFAB";
    ASSERT_TRUE(loader.Load(note));
    loader.Load([&](engine::Entity* panel) { note(panel); });
    Frames(20);
    loader.Load(note);
    Frames();
    ASSERT_TRUE(loader.isLoaded());
    EXPECT_EQ(answers, std::vector(3, loader.Target()));
    EXPECT_EQ(loader.Owner().Children().size(), 1u);
}

TEST_F(Shell, AGiftWaitsOnceADayAfterAResult) {
    using Flow = PopupSessionController;
    const std::int64_t now = engine::DateTime::Now().ticks, day = engine::TimeSpan::FromDays(1).ticks;
    struct {
        int stage;
        std::string lastGift;
        Scenes before;
        bool waits;
    } const cases[] = {{-1, "", Scenes::ResultUI, false},
                       {0, "", Scenes::ResultUI, true},
                       {0, "", Scenes::GamePlay, false},
                       {1, "", Scenes::ResultUI, false},
                       {1, std::to_string(now), Scenes::ResultUI, false},
                       {1, std::to_string(now - day), Scenes::ResultUI, true},
                       {1, "yesterday", Scenes::ResultUI, false}};
    engine::Entity& home = engine::TheWorld().Create("Home");
    home.SetActive(false);
    Flow& flow = home.Add<Flow>();
    for (const auto& [stage, lastGift, before, waits] : cases) {
        engine::ThePreferences().SetInt(Flow::SPECIAL_GIFT_START, stage);
        engine::ThePreferences().SetText(Flow::SPECIAL_GIFT, lastGift);
        SceneManager::Instance().BeforeScene = before;
        SceneManager::Instance().checkedShowGift = flow.popupShowed = false;
        flow.CheckSpecialGift();
        EXPECT_EQ(flow.popupShowed, waits) << stage << " " << lastGift;
        flow.popupShowed = false;
        flow.CheckSpecialGift();
        EXPECT_FALSE(flow.popupShowed) << "twice in a run";
    }
}

TEST(HomeResultSongs, AreNotThere) { EXPECT_THROW(HomeResultSongListController().GetSongList(), std::logic_error); }

TEST(DiscoveryPaths, AreBuiltOnlyForKnownDestinations) {
    std::vector<std::string> paths;
    EXPECT_FALSE(ContentSceneController::TryBuildDiscoveryPaths("moon", "1", paths));
    ASSERT_TRUE(ContentSceneController::TryBuildDiscoveryPaths("genre", "Pop", paths));
    EXPECT_EQ(paths, (std::vector<std::string>{"GENRE", "Pop"}));
}

TEST_F(Shell, DoubleExperienceLastsAsLongInEveryZone) {
    auto& clock = engine::TheWorld().Create("Offer").Add<CountDownDoubleExp>();
    clock.lbCountDown = clock.Owner().Add<engine::Label>();
    for (const int hours : {0, 9, -5}) {
        engine::TheClock().zoneTicks = [hours](std::int64_t) { return engine::TimeSpan::FromHours(hours).ticks; };
        clock.ShowFirstReward(GlobalService::Instance().GetCurrentUTCTime().ticks);
        EXPECT_NEAR(clock.GetCountdownType().TotalHours(), 2, 0.1) << hours;
    }
}

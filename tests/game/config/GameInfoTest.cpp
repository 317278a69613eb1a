/*
 * Checks the build's settings through the game's singletons: the default theme, the developers'
 * flag, the ad template and the service locator. The tests run on TestRun, whose NextRun stands
 * between writing a setting and reading it back, so the value read afterwards has to be one that
 * was kept.
 */
#include "game/config/app/GameInfo.h"

#include "../TestRun.h"
#include "engine/scene/StartUp.h"
#include "game/config/app/BaseAdSdk.h"
#include "game/config/app/GameConfigManager.h"
#include "game/kit/Singleton.h"

using namespace game;

struct BuildSettings : TestRun {
    engine::LogCapture log;
};

TEST_F(BuildSettings, DefaultsFollowFromTheTables) {
    GameInfo info;
    EXPECT_EQ(info.DefaultTheme(), "");
    // A and C are both marked true and C is expected, so the later marked entry wins.
    info.CachedThemesInfo = {{"A", true}, {"B", false}, {"C", true}, {"D", false}};
    EXPECT_EQ(info.DefaultTheme(), "C");
    info.SetDefaultTheme("B");
    EXPECT_EQ(info.DefaultTheme(), "B");
    EXPECT_EQ(info.ListAvatarSets(), std::vector{UserAvatarSet::Default});
    EXPECT_EQ(Singleton::GameInfo().DefaultTheme(), "DEFAULT");
    EXPECT_EQ(Singleton::GameConfigManager().AdSdk().TemplateName(), "config/IronSourceAdProvider");
}

TEST_F(BuildSettings, DevelopersModeIsKept) {
    EXPECT_FALSE(Singleton::GameConfigManager().IsDevMode());
    Singleton::GameConfigManager().SetDevMode(true);
    NextRun();
    EXPECT_TRUE(Singleton::GameConfigManager().IsDevMode());
    // Text where a boolean belongs must read as false and leave a log line, not bring back the
    // earlier true.
    engine::TheDataFolder().Write("buildsetting.json", R"({"isDevMode": "yes"})");
    NextRun();
    const engine::LogCapture later;
    EXPECT_FALSE(Singleton::GameConfigManager().IsDevMode());
    EXPECT_TRUE(later.Has("Unable to get isDevMode"));
}

TEST_F(BuildSettings, TheLocatorIsOne) {
    engine::RunStartPhase(engine::StartPhase::AfterFirstScene);
    Singleton* first = Singleton::Service<Singleton>();
    ASSERT_TRUE(first);
    // A second component of the same type must not stay beside the first.
    engine::Create("Another").Add<Singleton>();
    EXPECT_EQ(engine::TheWorld().FindAll<Singleton>(), std::vector{first});
}

// Icons of themes come from the server.
#include "../TestRun.h"
#include "game/liveops/content/ThemeItemHelper.h"

using namespace game;

using ThemeIcons = TestRun;

TEST_F(ThemeIcons, AreFoundInAnyCaseAndKept) {
    const auto first = ThemeItemHelper::LoadThemeIconAsync("LAGOON"),
               second = ThemeItemHelper::LoadThemeIconAsync("lagoon");
    const auto unknown = ThemeItemHelper::LoadThemeIconAsync("nowhere");
    Frames(30);
    ASSERT_TRUE(first.Done() && second.Done() && unknown.Done());
    EXPECT_TRUE(first.Result() && second.Result());
    EXPECT_FALSE(unknown.Result());
    EXPECT_TRUE(engine::TheDataFolder().Has("theme_icon/lagoon.png"));
}

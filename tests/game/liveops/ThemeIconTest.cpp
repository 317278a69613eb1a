// Icons of themes come from the server, and from their copies when that has none.
#include "../assets/AssetRun.h"
#include "game/liveops/content/ThemeItemHelper.h"

using namespace game;

using ThemeIcons = AssetRun;

TEST_F(ThemeIcons, AreAskedForOnceAndKept) {
    std::ifstream picture("build/resources/pictures/theme-icon/lagoon.png", std::ios::binary);
    server.files["lagoon.png"] = (std::ostringstream() << picture.rdbuf()).str();
    const auto first = ThemeItemHelper::LoadThemeIconAsync("LAGOON"), second = ThemeItemHelper::LoadThemeIconAsync("lagoon");
    const auto unknown = ThemeItemHelper::LoadThemeIconAsync("nowhere");
    Frames(30);
    ASSERT_TRUE(first.Done() && second.Done() && unknown.Done());
    EXPECT_TRUE(first.Result() && second.Result());
    EXPECT_FALSE(unknown.Result());
    EXPECT_EQ(server.asked["lagoon.png"], 1);
    EXPECT_TRUE(engine::TheDataFolder().Has("theme_icon/lagoon.png"));
}

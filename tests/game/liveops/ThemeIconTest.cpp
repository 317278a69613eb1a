// Icons of themes come from the server.
#include "../TestRun.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/kit/Singleton.h"
#include "game/liveops/content/ThemeItemHelper.h"

using namespace game;

using ThemeIcons = TestRun;

// Two spellings are asked for before a frame has passed and must share one icon. An unknown name
// has to finish too, with nothing.
TEST_F(ThemeIcons, AreFoundInAnyCaseAndKept) {
    Singleton::AddressablesLoader().Initialize();
    const auto first = ThemeItemHelper::LoadThemeIconAsync("LAGOON"),
               second = ThemeItemHelper::LoadThemeIconAsync("lagoon");
    const auto unknown = ThemeItemHelper::LoadThemeIconAsync("nowhere");
    const auto own = ThemeItemHelper::FindThemeIconAsync("DEFAULT"),
               served = ThemeItemHelper::FindThemeIconAsync("lagoon");
    Frames(30);
    ASSERT_TRUE(first.Done() && second.Done() && unknown.Done() && own.Done() && served.Done());
    EXPECT_TRUE(first.Result() && second.Result() && own.Result());
    EXPECT_EQ(served.Result(), first.Result());
    EXPECT_FALSE(unknown.Result());
    // The icon is kept under its name in lower case, whichever spelling was asked for first.
    EXPECT_TRUE(engine::TheDataFolder().Has("theme_icon/lagoon.png"));
}

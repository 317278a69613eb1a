#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/host/Device.h"
#include "engine/host/Host.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
#include "engine/web/Web.h"
#include "game/ads/AdsHelperV2.h"
#include "game/safemode/selector/SafeModeGameSelector.h"

namespace game::safemode {

TEST(Selector, IsThereAgainWhenAGameCannotBeOpened) {
    const engine::LogCapture log;
    engine::Host host({.headless = true, .scene = "selector/SafeMode_GameSelection"});
    host.RunFor(1);
    std::vector<SafeModeGameSelectItem*> cards = engine::TheWorld().FindAll<SafeModeGameSelectItem>();
    ASSERT_GT(cards.size(), 2u);
    cards[1]->Data.Scene = SafeModeSceneName::EmptyScene;
    cards[1]->Button->Click();
    EXPECT_FALSE(cards[2]->Owner().Get<engine::CanvasGroup>()->blocksTouches);
    host.RunFor(1);
    EXPECT_TRUE(log.Has("[SafeMode] Cannot resolve scene location: EmptyScene"));
    EXPECT_EQ(cards[2]->Owner().Get<engine::CanvasGroup>()->alpha, 1);
    cards[2]->Button->Click();
    host.RunFor(1);
    EXPECT_TRUE(engine::TheScenes().Find("merrowin/SafeMode_Merrowin_Home"));
}

// Who does not want to wait for a game's download gives up with the back key, and it opens over nothing else later.
TEST(Selector, OpensNothingThatThePlayerNoLongerWaitsFor) {
    char server[] = "/tmp/noctaviaXXXXXX";
    const std::filesystem::path folder = mkdtemp(server);
    std::filesystem::create_directories(folder / "Addressables/catalog");
    std::ofstream(folder / "sea.txt") << "deep";
    std::ofstream(folder / "Addressables/catalog/catalog_safe_mode.json") << R"({ "groups": [ {
        "assets": { "SafeMode_Vellotap_Intro": "scenes/vellotap/SafeMode_Vellotap_Intro" },
        "bundle": { "name": "sea", "url": "https://assets.noctavia.example", "files": ["sea.txt"] } } ] })";
    engine::Host host({.headless = true, .scene = "selector/SafeMode_GameSelection"});
    engine::TheWeb().hosts.Set("assets.noctavia.example", folder);
    engine::TheWeb().faults.Set("sea.txt", "slow=3");
    host.RunFor(1);
    auto* selector = engine::TheWorld().FindAny<SafeModeGameSelector>();
    const std::vector<SafeModeGameSelectItem*> cards = engine::TheWorld().FindAll<SafeModeGameSelectItem>();
    ASSERT_GT(cards.size(), 2u);
    for (int tap = 0; tap < 2; ++tap) {
        cards[1]->Button->Click();
        host.RunFor(0.5);
        EXPECT_LT(cards[2]->Owner().Get<engine::CanvasGroup>()->alpha, 1);
        selector->GoHome();
        EXPECT_EQ(cards[2]->Owner().Get<engine::CanvasGroup>()->alpha, 1);
    }
    cards[2]->Button->Click();
    host.RunFor(4);
    EXPECT_TRUE(engine::TheScenes().Find("merrowin/SafeMode_Merrowin_Home"));
    std::filesystem::remove_all(folder);
}

TEST(Selector, BeginsWithItsFirstCardsOnAShortPhone) {
    engine::Host host({.headless = true, .scene = "Empty"});
    engine::TheDevice().height = 1920;
    host.RunFor(0.1);
    engine::TheScenes().Load("selector/SafeMode_GameSelection");
    host.RunFor(2);
    const auto* cards = engine::TheWorld().FindAny<engine::ScrollView>();
    EXPECT_GT(cards->Room().y, 0);
    EXPECT_NEAR(cards->Scroll().y, 0, 0.5);
}

TEST(ScreenTurn, HoldsWhenTheGameComesBack) {
    engine::Host host({.headless = true, .scene = "merrowin/SafeMode_Merrowin_Home"});
    AdsHelperV2::Instance();  // an ad may have turned the phone
    host.RunFor(0.5);
    host.PauseFor(10);
    for (int i = 0; i < 90; ++i) {
        host.RunFor(1.0 / 60);
        ASSERT_GT(engine::TheScreen().width, engine::TheScreen().height) << i;
    }
}

}  // namespace game::safemode

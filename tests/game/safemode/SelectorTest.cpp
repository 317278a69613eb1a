#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/host/Device.h"
#include "engine/host/Host.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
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

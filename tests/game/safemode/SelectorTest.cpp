#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/host/Host.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/widgets/Button.h"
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

}  // namespace game::safemode

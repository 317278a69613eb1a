#include "engine/ui/widgets/Button.h"

#include "UiTest.h"
#include "engine/scene/Template.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/effects/Mask.h"

using namespace engine;

namespace {

struct ButtonTest : UiTest {
    Button& Make(Vec2 at, Entity* parent = nullptr) {
        auto& button = Plate(at, {200, 100}, parent).Add<Button>();
        button.clicked += [this] { ++clicks; };
        return button;
    }
    int clicks = 0;
};

TEST_F(ButtonTest, GivesWayUnderAFingerAndClicksWhenItLeaves) {
    Button& button = Make({300, 0});
    Down({300, 0});
    Frames(20);
    EXPECT_EQ(clicks, 0);
    EXPECT_LT(button.Owner().LocalScale().x, 0.96f);
    Up();
    EXPECT_EQ(clicks, 1);
    Frames(40);
    EXPECT_EQ(button.Owner().LocalScale().x, 1);
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);

    Down({300, 0});
    Frames(5);
    button.Owner().SetActive(false);  // never stays small
    EXPECT_EQ(button.Owner().LocalScale().x, 1);
}

TEST_F(ButtonTest, ListensOnlyWhileItAndAllGroupsAboveAreUsable) {
    Entity& panel = Box({0, 0}, {800, 800});
    auto& group = panel.Add<CanvasGroup>();
    Button& button = Make({0, 0}, &panel);
    Tap({0, 0});
    group.interactable = false;
    Tap({0, 0});
    group.interactable = true;
    button.SetInteractable(false);
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
    EXPECT_LT(button.Alpha(), 1);

    button.SetInteractable(true);
    Button& cover = Make({0, 0});
    Tap({0, 0});
    EXPECT_EQ(clicks, 2) << "only the upper one";
    cover.Owner().SetActive(false);
    Tap({0, 0});
    EXPECT_EQ(clicks, 3);
    group.blocksTouches = false;
    Tap({0, 0});
    EXPECT_EQ(clicks, 3);
}

TEST_F(ButtonTest, IsReachedOnlyWhereMasksShowIt) {
    Entity& window = Plate({0, 0}, {100, 100});
    auto& mask = window.Add<Mask>();
    Make({0, 0}, &window);
    for (const auto& [frame, inverted, inside, outside] :
         {std::tuple(false, false, 1, 0), {true, false, 1, 0}, {false, true, 0, 1}}) {
        mask.frame = frame;
        mask.inverted = inverted;
        clicks = 0;
        Tap({0, 0});
        EXPECT_EQ(clicks, inside);
        clicks = 0;
        Tap({80, 0});
        EXPECT_EQ(clicks, outside);
    }
}

TEST_F(ButtonTest, IsBoundInData) {
    const auto popup = Template::Read(R"json({ "name": "Popup", "RectBox": {}, "children": [
        { "name": "Light", "active": false },
        { "name": "On", "Image": {}, "Button": { "clicked": "../Light:Entity.SetActive(true)" } } ] })json",
                                      "popup");
    ASSERT_TRUE(popup);
    Entity& copy = Copy(*popup, &canvas->Owner());
    Tap({0, 0});
    EXPECT_TRUE(copy.Find("Light")->Active());
}

}  // namespace

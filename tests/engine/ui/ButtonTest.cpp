#include "engine/ui/widgets/Button.h"

#include "UiTest.h"
#include "engine/scene/Template.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/effects/Mask.h"
#include "engine/ui/widgets/DeliberateTap.h"
#include "engine/ui/widgets/DrummingGuard.h"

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
    constexpr int kNoDoubleTap = 20;
    Frames(kNoDoubleTap);
    Button& cover = Make({0, 0});
    Tap({0, 0});
    EXPECT_EQ(clicks, 2) << "only the upper one";
    cover.Owner().SetActive(false);
    Frames(kNoDoubleTap);
    Tap({0, 0});
    EXPECT_EQ(clicks, 3);
    group.blocksTouches = false;
    Tap({0, 0});
    EXPECT_EQ(clicks, 3);
}

// A tap on a button takes the cover away, and the next one is there at once.
TEST_F(ButtonTest, WhatBuysTakesNoSecondOfTwoQuickTaps) {
    constexpr int kHalfASecond = 30;
    Button& buys = Make({0, 0});
    buys.Owner().Add<DeliberateTap>();
    Entity& cover = Plate({0, 0}, {600, 600});
    cover.Add<Button>().clicked += [&] { cover.SetActive(false); };
    Frames(kHalfASecond);
    Tap({90, 0});
    Tap({110, 0});  // beside it
    Frames(kHalfASecond / 3);
    Tap({90, 0});
    EXPECT_EQ(clicks, 0);
    Frames(kHalfASecond);
    Tap({90, 0});
    Tap({90, 0});
    EXPECT_EQ(clicks, 1) << "bought twice";

    cover.SetActive(true);
    Tap({-250, 0});
    Tap({-90, 0});
    EXPECT_EQ(clicks, 1);  // tapped just before
    Frames(kHalfASecond);
    cover.SetActive(true);
    Frames(kHalfASecond);
    Tap({-250, 0});
    Tap({-50, 0});
    EXPECT_EQ(clicks, 2) << "whoever comes from elsewhere means it";

    Frames(kHalfASecond);
    cover.SetActive(true);
    TheInput().ReportMouse(At({0, 0}));
    Frames(kHalfASecond);
    Tap({-250, 0});
    TheInput().ReportMouse(At({0, 0}));
    Frame();
    Tap({0, 0});
    EXPECT_EQ(clicks, 3) << "a mouse that hovers has not tapped";

    Frames(kHalfASecond);
    cover.SetActive(true);
    Frame();
    TheInput().ReportKey(kBackKey, true);
    cover.SetActive(false);
    Frame();
    Tap({0, 0});
    EXPECT_EQ(clicks, 4) << "who closes by a key knows what lies below";
}

TEST_F(ButtonTest, WhatOpensUnderDrummingFingersWaitsForAPause) {
    constexpr int kHalfASecond = 30;
    Entity& question = Plate({0, 0}, {1000, 800});
    Make({-300, 0}, &question);
    Make({300, 0}, &question);
    auto& ground = question.Add<Button>();  // what lies behind the answers can be tapped, too
    ground.givesWay = false;
    ground.clicked += [this] { ++clicks; };
    question.Add<DrummingGuard>();
    question.SetActive(false);
    const auto drum = [&](std::initializer_list<Vec2> places, int times, int pause = kHalfASecond / 4) {
        for (int i = 0; i < times; ++i) {
            for (const Vec2 place : places) Tap(place), Frames(pause);
        }
    };
    drum({{-300, 0}, {300, 0}}, 2);
    question.SetActive(true);
    drum({{-300, 0}, {300, 0}}, 4);
    drum({{-300, 0}, {300, 0}}, 4, kHalfASecond * 3 / 4);
    drum({{-300, 0}, {-300, 0}, {300, 0}, {300, 0}}, 4, kHalfASecond / 2);
    drum({{0, 0}}, 8);
    EXPECT_EQ(clicks, 0);
    Frames(kHalfASecond);
    drum({{-300, 0}}, 3);
    EXPECT_EQ(clicks, 3) << "after the pause each tap counts";

    for (const float answer : {-300.0f, 300.0f}) {
        question.SetActive(false);
        Frames(1);
        question.SetActive(true);
        clicks = 0;
        drum({{answer, 0}}, 8);
        EXPECT_GT(clicks, 0) << "who hammers on an answer means it";
    }

    const auto openAndDrumUpAndDown = [&] {
        question.SetActive(false);
        Frames(1);
        question.SetActive(true);
        clicks = 0;
        drum({{0, 150}, {0, -150}}, 8);
        return clicks;
    };
    Make({0, 150}, &question);
    Make({0, -150}, &question);
    EXPECT_EQ(openAndDrumUpAndDown(), 0) << "two answers, one above the other";
    Plate({0, 0}, {200, 500}, &question).Add<Button>().clicked += [this] { ++clicks; };
    EXPECT_GT(openAndDrumUpAndDown(), 0) << "now high, now low on one answer";

    question.SetActive(false);
    Frames(kHalfASecond);
    question.SetActive(true);
    Frames(1);
    clicks = 0;
    Tap({-300, 0});
    EXPECT_EQ(clicks, 0) << "a pause before the question does not count: the tap was meant for what lay there";
    Frames(kHalfASecond);
    Tap({-300, 0});
    EXPECT_EQ(clicks, 1);
}

TEST_F(ButtonTest, WhatHasNoSizeTakesNoTouches) {
    Button& button = Make({0, 0});
    button.Owner().SetLocalScale({0, 1, 1});
    Tap({0, 0});
    Tap({400, 0});
    EXPECT_EQ(clicks, 0);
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

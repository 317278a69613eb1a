#include "engine/ui/widgets/ScrollView.h"

#include "UiTest.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"

using namespace engine;

namespace {

struct ScrollViewTest : UiTest {
    ScrollView& Make(Vec2 size, Vec2 content, Entity* parent = nullptr) {
        Entity& e = Plate({0, 0}, size, parent);
        auto& view = e.Add<ScrollView>();
        RectBox& inner = *RectBox::Of(Box({0, 0}, content, &e, "content"));
        inner.Put(BoxPlace::TopLeft);
        return view;
    }
    void Swipe(Vec2 by, int frames = 6) {
        Down({0, 0});
        for (int i = 1; i <= frames; ++i) Move(by * static_cast<float>(i) / static_cast<float>(frames));
        Up();
    }
};

TEST_F(ScrollViewTest, FollowsTheFingerRunsOnAndEndsInItsRoom) {
    ScrollView& view = Make({400, 500}, {400, 3000});
    EXPECT_EQ(view.Room(), Vec2(0, 2500));
    Swipe({0, 240});
    const float left = view.Scroll().y;
    EXPECT_GT(left, 150);
    Frames(200);
    EXPECT_GT(view.Scroll().y, left + 50);
    EXPECT_TRUE(view.Resting());

    view.ScrollTo({0, 1e6f});
    EXPECT_EQ(view.Scroll().y, 2500);
    Down({0, 0});
    for (int i = 0; i < 20; ++i) Move({0, 30.0f * static_cast<float>(i)});
    EXPECT_GT(view.Scroll().y, 2550);  // further than it goes, but less than the finger
    EXPECT_LT(view.Scroll().y, 2500 + 400);
    Up();
    Frames(120);
    EXPECT_EQ(view.Scroll().y, 2500);
    view.GlideTo({0, 100}, 0.1);
    Frames(10);
    EXPECT_EQ(view.Scroll().y, 100);
}

TEST_F(ScrollViewTest, ADragAcrossGoesToTheViewAround) {
    ScrollView& outer = Make({400, 500}, {400, 3000});
    ScrollView& inner = Make({400, 200}, {2000, 200}, &outer.Content()->Owner());
    inner.horizontal = true;
    inner.vertical = false;
    RectBox::Of(inner.Owner())->SetAnchors({0.5f, 1}, {0.5f, 1});
    RectBox::Of(inner.Owner())->SetAnchoredPosition({0, -250});
    int clicks = 0;
    auto& button = Plate({-900, 0}, {200, 200}, &inner.Content()->Owner()).Add<Button>();
    RectBox::Of(button.Owner())->SetAnchors({0, 0}, {1, 1});
    button.clicked += [&] { ++clicks; };

    Swipe({-200, 30});
    EXPECT_GT(inner.Scroll().x, 100);
    EXPECT_EQ(outer.Scroll().y, 0);
    inner.ScrollTo({300, 0});
    Swipe({30, 200});
    EXPECT_EQ(inner.Scroll().x, 300);
    EXPECT_GT(outer.Scroll().y, 100);
    EXPECT_EQ(clicks, 0);
}

TEST_F(ScrollViewTest, ASecondFingerMovesNeitherListNorSlider) {
    constexpr FingerSource kSecond{FingerSource::Is::Screen, 2};
    const auto second = [&](Vec2 to) {
        TheInput().ReportDown(kSecond, At({100, 0}));
        Frame();
        TheInput().ReportMove(kSecond, At(to));
        Frame();
    };
    ScrollView& view = Make({400, 500}, {400, 3000});
    Down({0, 0});
    Move({0, 30});
    Move({0, 100});
    const float there = view.Scroll().y;
    EXPECT_GT(there, 50);
    second({100, -200});
    EXPECT_EQ(view.Scroll().y, there);
    Move({0, 150});
    EXPECT_NEAR(view.Scroll().y, there + 50, 1);
    Up();
    EXPECT_FALSE(view.Dragged());

    view.Owner().SetActive(false);
    TheInput().ReportUp(kSecond);
    auto& slider = Plate({0, 0}, {400, 100}).Add<Slider>();
    Down({0, 0});
    EXPECT_NEAR(slider.Value(), 0.5f, 0.01f);
    second({200, 0});
    EXPECT_NEAR(slider.Value(), 0.5f, 0.01f);
    Move({-100, 0});
    EXPECT_NEAR(slider.Value(), 0.25f, 0.01f);
}

}  // namespace

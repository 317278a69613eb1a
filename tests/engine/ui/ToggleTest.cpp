/*
 * Taps toggles and drags a slider, and checks both their state and what their listeners hear.
 * Toggles write into one shared string, signed by their place, so the order of messages between
 * two of them is visible too.
 */
#include "engine/ui/widgets/Toggle.h"

#include "UiTest.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/ToggleGroup.h"

using namespace engine;

namespace {

struct ToggleTest : UiTest {
    Toggle& Make(float x, ToggleGroup* group = nullptr) {
        Entity& e = Plate({x, 0}, {90, 90});
        // The entity sleeps while the toggle is added, so that it first becomes active with its
        // group already set.
        e.SetActive(false);
        auto& toggle = e.Add<Toggle>();
        toggle.group = group;
        e.SetActive(true);
        toggle.changed += [this, x](bool on) { told += (on ? "+" : "-") + std::to_string(std::lround(x)) + " "; };
        return toggle;
    }
    // Hands out the messages and empties the string, so each check sees only what came since the
    // last.
    std::string Told() { return std::exchange(told, ""); }
    std::string told;
};

TEST_F(ToggleTest, FlipsWhenTappedAndTellsOnlyOfChanges) {
    Toggle& toggle = Make(0);
    toggle.whenOn = Box({0, 0}, {9, 9});
    Tap({0, 0});
    EXPECT_TRUE(toggle.whenOn->Active());
    Tap({0, 0});
    EXPECT_FALSE(toggle.whenOn->Active());
    toggle.Set(true);
    toggle.Set(true);
    toggle.SetSilently(false);
    // The second Set(true) changes nothing and the silent one tells nothing, so three messages
    // remain.
    EXPECT_EQ(Told(), "+0 -0 +0 ");
}

TEST_F(ToggleTest, OfAGroupOneStaysLit) {
    auto& group = Create("group").Add<ToggleGroup>();
    Toggle &one = Make(100, &group), &two = Make(200, &group);
    one.Set(true);
    EXPECT_EQ(Told(), "+100 ");
    Tap({200, 0});
    // The old one goes dark before the new one lights up.
    EXPECT_EQ(Told(), "-100 +200 ");
    Tap({200, 0});
    EXPECT_EQ(Told(), "+200 ");  // it says so again
    EXPECT_EQ(group.Lit(), &two);
    group.allowsNone = true;
    Tap({200, 0});
    EXPECT_EQ(Told(), "-200 ");
    EXPECT_EQ(group.Lit(), nullptr);
}

TEST_F(ToggleTest, ASliderFollowsTheFinger) {
    Entity& e = Plate({0, 0}, {200, 50});
    auto& slider = e.Add<Slider>();
    slider.most = 10;
    slider.whole = true;
    slider.handle = *RectBox::Of(Plate({0, 0}, {40, 40}, &e));
    std::vector<float> values;
    slider.changed += [&](float value) { values.push_back(value); };
    // The plate reaches from -100 to 100 for values up to 10, so -50 gives 2.5, rounded to 3. Both
    // 22 and 24 round to 6, which is told once. At 400 the value stops at 10, and the finger is
    // followed though it has left the plate.
    Down({-50, 0});
    Move({22, 0});
    Move({24, 0});
    Move({400, 90});
    Up();
    EXPECT_EQ(values, (std::vector<float>{3, 6, 10}));
    EXPECT_EQ(slider.handle->WorldCenter().x, At({100, 0}).x);
}

}  // namespace

/*
 * Runs interface widgets in a test world and checks what comes of them: widths, fired events,
 * numbers of cells, log lines and chosen fonts. Entities are built by hand or from templates, then
 * a value is changed, and frames pass where a widget works over time. The last test crosses into a
 * second run to show that the stored choice of fonts is enough.
 */
#include "../TestRun.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "engine/ui/widgets/ScrollView.h"
#include "engine/ui/widgets/Slider.h"
#include "game/kit/ui/ProgressBarEffect.h"
#include "game/kit/ui/UISliderThresholdTrigger.h"
#include "game/ui/fonts/SystemFontGlobalLoader.h"
#include "game/ui/widgets/LoopListGridLayout.h"

using namespace engine;
using namespace game;

namespace {

struct Widgets : TestRun {
    static RectBox& Box(Vec2 size, Entity* parent = nullptr) {
        RectBox& box = RectBox::On(Create("Box", parent));
        box.SetSize(size);
        return box;
    }
};

// The effect is given only the entity that holds this gauge and has to find the IValueProvider
// there.
struct Gauge : Component, IValueProvider {
    float Value() const override { return value; }
    void SetValue(float to) override { value = to; }
    float value = 25;
    DESCRIBED(Gauge)
};

TEST_F(Widgets, AProgressBarEndsWhereItsValueIs) {
    Entity& bar = Copy(*TheAssets().Load<Template>("templates/kit/Progress"));
    RectBox::Need(bar).SetSize({600, 18});
    const RectBox& fill = RectBox::Need(*bar.Find("Fill"));
    // Half is 309 and not 300: 18 + 0.5 * (600 - 18), where 18 is also the bar's height. At zero
    // there is no fill at all.
    for (const auto& [value, width] : {std::pair{0.0f, 0.0f}, {0.5f, 309.0f}, {1.0f, 600.0f}}) {
        bar.Get<ProgressBar>()->Set(value);
        EXPECT_EQ(fill.Width(), width);
    }
}

TEST_F(Widgets, TheFillCatchesUpWhenTheValueIsQuiet) {
    RectBox &fill = Box({400, 10}), &preview = Box({400, 10});
    Entity& bar = Create("Bar");
    // The bar is inactive while it is put together, so that the effect starts with its provider
    // and both lists in place.
    bar.SetActive(false);
    Gauge& gauge = bar.Add<Gauge>();
    auto& effect = bar.Add<ProgressBarEffect>();
    effect._currentValueProviderObject = bar;
    effect._fillBars = {fill};
    effect._previewBars = {preview};
    bar.SetActive(true);
    // The preview follows at 4 units of width for each of value, up to the full 400: 100, 400,
    // 200. Each change comes before the fill has begun to move, so it stays at 0.
    for (const float value : {25.0f, 150.0f, 50.0f}) {
        gauge.value = value;
        Frames(90);
        EXPECT_EQ(preview.Width(), std::min(400.0f, 4 * value));
        EXPECT_EQ(fill.Width(), 0);
    }
    // 90 + 63 frames after the last change the fill is about half way to 200.
    Frames(63);
    EXPECT_NEAR(fill.Width(), 100, 10);
    Frames(60);
    EXPECT_EQ(fill.Width(), 200);
}

TEST_F(Widgets, AThresholdIsArmedAgainOutsideItsRange) {
    Entity& object = Box({100, 10}).Owner();
    Slider& slider = object.Add<Slider>();
    std::vector<float> fired;
    SliderThreshold& threshold = object.Add<UISliderThresholdTrigger>()._thresholds.emplace_back();
    threshold._min = 0.5f;
    threshold._max = 1;
    threshold.OnTriggered += [&](float value) { fired.push_back(value); };
    // 0.6 enters the range and fires, 0.7 is still inside, 0.3 arms the threshold again, and 0.5
    // fires because the lower limit belongs to the range.
    for (const float value : {0.4f, 0.6f, 0.7f, 0.3f, 0.5f}) slider.Set(value);
    EXPECT_EQ(fired, (std::vector{0.6f, 0.5f}));
}

TEST_F(Widgets, AGridHasOnlyTheCellsNearItsView) {
    Entity& list = Box({310, 400}).Owner();
    const Entity& content = Box({0, 0}, &list).Owner();
    ScrollView& view = list.Add<ScrollView>();
    auto& grid = list.Add<LoopListGridLayout>();
    grid.OriginObj = Box({99, 99}).Owner();
    int last = 0;
    grid.InitScrollView(3000, [&](auto&, auto&, int index) { last = index; });
    // Steps of 100 are shorter than the view's height of 400, so no row is jumped over.
    for (float y = 0; y <= view.Room().y; y += 100) {
        view.ScrollTo({0, y});
        Frames();
    }
    EXPECT_EQ(last, 2999);
    EXPECT_LE(content.ChildCount(), 24u);
    view.ScrollTo({0, 0});
    // Setting up again must drop the surplus cells of the first list; an empty callback is
    // allowed.
    grid.InitScrollView(2, {});
    EXPECT_EQ(content.GetAllBelow<LoopListGridItem>().size(), 2u);
}

TEST_F(Widgets, NameTheNeighbourTheyMiss) {
    for (const auto& [component, missing] : {std::pair("LoopListGridLayout", "has no ScrollView"),
                                             {"safemode::SafeModeButtonChangeScreen", "has no Button"}}) {
        LogCapture log;
        Copy(*Template::Read(std::string(R"({ "RectBox": {}, ")") + component + R"(": {} })", "test"));
        ASSERT_EQ(log.lines.size(), 1u) << component;
        EXPECT_NE(log.lines[0].text.find(missing), std::string::npos) << log.lines[0].text;
    }
}

TEST_F(Widgets, OneSystemFontIsChosenForEachScript) {
    // GeorgianThai comes before Thonburi and has Thai in its name, yet it must not be taken for
    // the Thai font.
    EXPECT_EQ(SystemFontGlobalLoader::Choose({"/f/NotoSansCJK-Bold.ttc", "/f/NotoSansJP.otf", "/f/GeorgianThai.ttf",
                                              "/f/Thonburi.ttf", "/f/NotoThai.ttf", "/f/Arial.ttf", "/f/Russian.ttf"}),
              (std::vector<std::string>{"/f/NotoSansCJK-Bold.ttc", "/f/Thonburi.ttf", "/f/Arial.ttf"}));
}

TEST_F(Widgets, ChosenSystemFontsAreFoundAgainWithoutAScan) {
    EXPECT_FALSE(SystemFontGlobalLoader::Instance().TryLoadFromCache());
    // Nothing is stored at first; the key appears while frames run. The machine needs at least one
    // suitable font.
    EXPECT_TRUE(Until([] { return ThePreferences().Has("SystemFontCache_Paths"); }));
    const std::vector<std::string> fonts = SystemFontGlobalLoader::Instance().LoadedSystemFonts();
    EXPECT_FALSE(fonts.empty());
    NextRun();
    EXPECT_TRUE(SystemFontGlobalLoader::Instance().TryLoadFromCache());
    EXPECT_EQ(SystemFontGlobalLoader::Instance().LoadedSystemFonts(), fonts);
}

}  // namespace

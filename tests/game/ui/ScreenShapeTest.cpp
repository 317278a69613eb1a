// What widgets do to suit notches, tablets and tall phones, and things of the world beside them.
#include "../TestRun.h"
#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/draw/TextRenderer.h"
#include "engine/input/Pointer.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectBox.h"
#include "game/ui/images/LoadABImage2.h"
#include "game/ui/images/LoadWaitingImg.h"
#include "game/ui/widgets/buttons/EffectButton.h"
#include "game/ui/widgets/buttons/SpriteButton.h"
#include "game/ui/widgets/screen/ChangePositionOnNotchScreen.h"
#include "game/ui/widgets/screen/DetectNotchScreen.h"
#include "game/ui/widgets/screen/DetectScreenSize.h"
#include "game/ui/widgets/screen/FixPositionIPX.h"
#include "game/ui/widgets/screen/ResizeTablet.h"
#include "game/ui/widgets/texts/BestFitTextMesh.h"

using namespace engine;
using namespace game;

namespace {

struct ScreenShapes : TestRun {
    static void Show(int width, int height, float inches, float covered = 0) {
        Screen& screen = TheScreen();
        screen.width = width;
        screen.height = height;
        screen.dpi = glm::length(screen.Size()) / inches;
        screen.safeArea = {0, covered, screen.Size().x, screen.Size().y - covered};
    }
    template <class T>
    Vec3 ScaleBy() {
        Entity& object = Create("Object");
        object.Add<T>();
        Frames();
        return object.LocalScale();
    }
    LogCapture log;
};

}  // namespace

TEST_F(ScreenShapes, DecideTheScaleOfButtonsAndPanels) {
    struct Case {
        int width, height;
        float inches;
        ScaleScreenType type;
        float button, panel;
    };
    const Case cases[] = {{1080, 2400, 6.7f, ScaleScreenType::Promax, 0.33f, 1},
                          {1536, 2048, 10, ScaleScreenType::Ipad, 0.51f, 0.8f},
                          {720, 1280, 6.9f, ScaleScreenType::FullHD, 0.39f, 1}};
    for (const auto& [width, height, inches, type, button, panel] : cases) {
        NextRun();
        Show(width, height, inches);
        EXPECT_EQ(DetectScreenSize::Instance().GetScreenType(), type) << width;
        EXPECT_EQ(ScaleBy<EffectButton>().x, button);
        EXPECT_EQ(ScaleBy<ResizeTablet>().x, panel);
    }
}

TEST_F(ScreenShapes, ShiftWhatWouldLieUnderANotch) {
    for (const float covered : {0.0f, 60.0f}) {
        Show(1080, 2340, 6.5f, covered);
        Entity &object = Create("Object"), &other = Create("Other"), &box = Create("Box");
        object.Add<ChangePositionOnNotchScreen>().PosOffset = {0, 2};
        other.Add<FixPositionIPX>().FixPositonObjects = {{other, {1, 0, 0}, {3, 0, 0}}};
        box.Add<RectBox>();
        box.Add<ChangePositionOnNotchScreen>().PosOffset = {0, 2};
        Frames(2);
        EXPECT_EQ(object.LocalPosition().y, covered ? 2 : 0);
        EXPECT_EQ(other.LocalPosition().x, covered ? 3 : 1);
        EXPECT_EQ(box.LocalPosition().y, 0);
    }
    ASSERT_EQ(log.lines.size(), 1u);
    EXPECT_EQ(log.lines[0].text, "Box: please use script DetectNotchScreen for RecTransform !!");
}

TEST_F(ScreenShapes, TextsOfTheWorldShrinkToTheirRoom) {
    Entity& object = Create("Text");
    object.SetActive(false);
    auto& text = object.Add<TextRenderer>();
    text.style.size = 40;
    auto& fit = object.Add<BestFitTextMesh>();
    fit.defineLength = 10;
    for (const auto& [words, size] : {std::pair{"sixteen letters!", 23}, {"ten letter", 40}}) {
        text.text = words;
        fit.Refresh();
        EXPECT_EQ(text.style.size, size);
    }
}

TEST_F(ScreenShapes, AButtonOfTheWorldGivesWayToAFinger) {
    Entity& object = Create("Button");
    object.SetLocalScale(Vec3(2));
    auto& button = object.Add<SpriteButton>();
    int clicks = 0;
    button.OnButtonClicked += [&] { ++clicks; };
    Frames(2);
    PointerEvent event;
    static_cast<IPointerDown&>(button).OnPointerDown(event);
    Frames(20);
    EXPECT_NEAR(object.LocalScale().x, 1.9f, 0.001f);
    static_cast<IPointerClick&>(button).OnPointerClick(event);
    Frames(20);
    EXPECT_EQ(object.LocalScale().x, 2);
    EXPECT_EQ(clicks, 1);
}

TEST_F(ScreenShapes, ContentDoesNotWaitForeverForItsPictures) {
    Entity& object = Create("Waiting");
    object.SetActive(false);
    auto& waiting = object.Add<LoadWaitingImg>();
    waiting.WaitingLayout = Create("Hourglass").Add<CanvasGroup>();
    waiting.ObjLayout = Create("Content").Add<CanvasGroup>();
    Entity& picture = Create("Picture");
    picture.Add<Image>();
    waiting.ListLoadAbImg = {picture.Add<LoadABImage2>()};
    object.SetActive(true);
    Frames(170);
    EXPECT_EQ(waiting.ObjLayout->alpha, 0);
    EXPECT_TRUE(waiting.WaitingLayout->Active());
    Frames(20);
    EXPECT_EQ(waiting.ObjLayout->alpha, 1);
    EXPECT_FALSE(waiting.WaitingLayout->Active());
    ASSERT_FALSE(log.lines.empty());
    EXPECT_EQ(log.lines.back().text, "Fail to waiting this gameObject Waiting");
}

#include "../TestRun.h"
#include "engine/host/Device.h"
#include "engine/input/Input.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/kit/ui/DetectKeyboardHandler.h"

using namespace game;

namespace {

struct Locks : TestRun {
    void Tap() {
        engine::TheInput().ReportDown({}, {10, 10});
        Frames(3);
        engine::TheInput().ReportUp({});
        Frames(2);
    }
    EventSystemController& controller = EventSystemController::Instance();
    engine::Entity& a = engine::Create("A");
    engine::Entity& b = engine::Create("B");
    int intercepted = 0;
};

}  // namespace

TEST_F(Locks, HoldUntilTheLastIsGone) {
    controller.AddEventSystemLocker(a);
    controller.AddEventSystemLocker(a);
    controller.AddEventSystemLocker(b);
    controller.RemoveEventSystemLocker(a);
    EXPECT_TRUE(controller.IsLocked());
    engine::Destroy(b);
    EXPECT_FALSE(controller.IsLocked());
}

TEST_F(Locks, APressRunsTheActionsOnce) {
    controller.AddEventSystemLocker(a, [this] { ++intercepted; });
    Tap();
    EXPECT_EQ(intercepted, 1);
    controller.RemoveLockerAction(a);
    Tap();
    EXPECT_TRUE(controller.IsLocked());
    controller.RemoveEventSystemLocker(a);
    Tap();
    EXPECT_EQ(intercepted, 1);
}

TEST_F(Locks, PopupsStayAboveTheKeyboard) {
    engine::RectBox& screen = engine::RectBox::On(a);
    screen.SetSize({1080, 1920});
    engine::Entity& object = engine::Create("Popup", &a);
    engine::RectBox& popup = engine::RectBox::On(object);
    popup.SetSize({600, 400});
    engine::Entity& watcher = engine::Create("Watcher");
    watcher.SetActive(false);
    watcher.Add<DetectKeyboardHandler>().popupRectTransform = popup;
    watcher.SetActive(true);
    const auto y = [&] { return object.LocalPosition().y; };
    Frames(10, 0.1);
    EXPECT_FLOAT_EQ(y(), 0);
    engine::TheDevice().keyboardHeight = engine::TheDevice().height * 2 / 5;
    Frames(10, 0.1);
    EXPECT_FLOAT_EQ(y(), -960 + 768 + 20 + 200);
    engine::TheDevice().keyboardHeight = 0;
    Frames(10, 0.1);
    EXPECT_FLOAT_EQ(y(), 0);
    engine::TheDevice().keyboardHeight = 1000;
    Frames(10, 0.1);
    watcher.SetActive(false);
    EXPECT_FLOAT_EQ(y(), 0);
}

#include "../TestRun.h"
#include "engine/input/Input.h"
#include "game/kit/locks/EventSystemController.h"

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

#include "engine/input/Actions.h"

#include <gtest/gtest.h>

#include "engine/base/PerRun.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/time/FrameLoop.h"

namespace engine {
namespace {

struct ActionsTest : testing::Test {
    ActionsTest() {
        move.pressed += [this] { told += "down "; };
        move.released += [this] { told += "up "; };
    }
    ~ActionsTest() override { PerRunBase::EndRun(); }
    std::string Frame() {
        TheFrameLoop().Run(1 / 60.0);
        return std::exchange(told, {});
    }
    Input& input = TheInput();
    InputAction& move = ActionNamed("Move");
    std::string told;
};

TEST_F(ActionsTest, AddsUpWhatHoldsIt) {
    move.Bind(Key::Left, -1).Bind(Key::Right, 1).Bind(ScreenHalf::Right, 1);
    input.ReportKey(Key::Left, true);
    EXPECT_EQ(Frame(), "down ");
    EXPECT_EQ(move.Value(), -1);
    input.ReportDown({FingerSource::Is::Screen, 1}, {TheScreen().Size().x * 0.9f, 10});
    EXPECT_EQ(Frame(), "up ");  // they cancel each other
    input.ReportKey(Key::Left, false);
    EXPECT_EQ(Frame(), "down ");
    input.ReportMove({FingerSource::Is::Screen, 1}, {0, 10});  // still the same finger
    EXPECT_EQ(Frame(), "");
    input.ReportKey(Key::Right, true);
    EXPECT_EQ(Frame(), "up down ");  // pressed anew
    EXPECT_EQ(move.Value(), 1);
    input.ReportKey(Key::Right, false);
    input.ReportUp({FingerSource::Is::Screen, 1});
    EXPECT_EQ(Frame(), "up ");
}

TEST_F(ActionsTest, HearsATapWithinOneFrame) {
    move.Bind(Key::Space);
    for (int i = 0; i < 2; ++i) {
        input.ReportKey(Key::Space, true);
        input.ReportKey(Key::Space, false);
        EXPECT_EQ(Frame(), i == 0 ? "down " : "up down ");
    }
    EXPECT_EQ(Frame(), "up ");
}

TEST_F(ActionsTest, IsStillWhileSwitchedOffOrWhileSomebodyTypes) {
    move.Bind(Key::Space);
    input.SetTyping(true);
    input.ReportKey(Key::Space, true);
    EXPECT_EQ(Frame(), "");
    input.SetTyping(false);
    EXPECT_EQ(Frame(), "down ");
    move.SetEnabled(false);
    EXPECT_EQ(Frame(), "up ");
    move.Press(this);
    EXPECT_EQ(Frame(), "");
}

}  // namespace
}  // namespace engine

#include "engine/input/Input.h"

#include <gtest/gtest.h>

#include "engine/time/FrameLoop.h"

using namespace engine;

namespace {

constexpr FingerSource kMouse{FingerSource::Is::Mouse};
constexpr FingerSource kThumb{FingerSource::Is::Screen, 77};

struct InputTest : testing::Test {
    ~InputTest() override { PerRunBase::EndRun(); }
    Input& input = TheInput();
    static void Frame() { TheFrameLoop().Run(1 / 60.0); }
    std::string Phases() const {  // "0 Began 1 Moved"
        std::string all;
        for (const Touch& t : input.Touches()) {
            all += (all.empty() ? "" : " ") + std::to_string(t.finger) + " " +
                   TypeOf<TouchPhase>().Name(static_cast<int>(t.phase));
        }
        return all;
    }
};

TEST_F(InputTest, WithoutMultiTouchOnlyTheFirstFingerIsSeen) {
    input.multiTouchEnabled = false;
    input.ReportDown(kThumb, {10, 10});
    input.ReportDown(kMouse, {50, 50});
    Frame();
    EXPECT_EQ(Phases(), "0 Began");
    input.ReportUp(kThumb);
    input.ReportMove(kMouse, {60, 60});
    Frame();
    EXPECT_EQ(Phases(), "0 Ended");
}

TEST_F(InputTest, WithoutMultiTouchAFingerThatRestsMakesWay) {
    input.multiTouchEnabled = false;
    input.ReportDown(kThumb, {10, 10});
    for (int i = 0; i < 40; ++i) Frame();
    input.ReportMove(kThumb, {12, 11});  // no finger keeps quite still
    input.ReportDown(kMouse, {50, 50});
    Frame();
    EXPECT_EQ(Phases(), "0 Canceled 1 Began");
    input.ReportUp(kMouse);
    Frame();
    input.ReportDown(kMouse, {50, 50});
    input.ReportMove(kMouse, {50, 500});
    for (int i = 0; i < 40; ++i) Frame();
    input.ReportDown(kThumb, {10, 10});
    Frame();
    EXPECT_EQ(Phases(), "0 Stationary") << "one that drags a list keeps it";
}

// A thumb still rests on the glass when a song ends, and the menus take one finger.
TEST_F(InputTest, WhenMultiTouchEndsTheFingersThatAreDownAreNobodys) {
    input.ReportDown(kThumb, {10, 10});
    Frame();
    input.multiTouchEnabled = false;
    input.ReportDown(kMouse, {50, 50});
    Frame();
    EXPECT_EQ(Phases(), "0 Canceled 1 Began");
    input.ReportMove(kThumb, {20, 20});
    input.ReportUp(kThumb);
    Frame();
    EXPECT_EQ(Phases(), "1 Stationary");
}

TEST_F(InputTest, AFingerThatTheSystemTookTakesTheOthersWithIt) {
    constexpr FingerSource kSecond{FingerSource::Is::Screen, 78};
    for (const FingerSource& finger : {kThumb, kSecond, kMouse}) input.ReportDown(finger, {10, 10});
    Frame();
    for (const FingerSource& finger : {kThumb, kSecond}) {  // two new ones come down, and are told one after the other
        input.ReportLost(finger);
        input.ReportDown(finger, {20, 20});
    }
    Frame();
    EXPECT_EQ(Phases(), "0 Canceled 1 Canceled 2 Stationary 3 Began 4 Began");
    Frame();
    EXPECT_EQ(Phases(), "2 Stationary 3 Stationary 4 Stationary");
}

TEST_F(InputTest, WhatIsTakenAwayForgetsAFingerThatWasAboutToComeDown) {
    input.ReportDown(kThumb, {10, 10});
    input.ReportKey(Key::D, true);
    input.Cancel();
    Frame();
    EXPECT_EQ(Phases(), "");
    EXPECT_FALSE(input.Held(Key::D));
}

TEST_F(InputTest, FingersKeepTheirNumberAndShowEveryPhase) {
    input.ReportDown(kThumb, {10, 10});
    Frame();
    EXPECT_EQ(Phases(), "0 Began");
    input.ReportDown(kMouse, {50, 50});
    input.ReportMove(kThumb, {10, 20});
    Frame();
    EXPECT_EQ(Phases(), "0 Moved 1 Began");
    EXPECT_EQ(input.Touches()[0].moved, Vec2(0, 10));
    input.ReportUp(kThumb);
    Frame();
    EXPECT_EQ(Phases(), "0 Ended 1 Stationary");
    input.ReportDown(kThumb, {0, 0});
    Frame();
    EXPECT_EQ(Phases(), "1 Stationary 0 Began");
    input.Cancel();
    Frame();
    EXPECT_EQ(Phases(), "1 Canceled 0 Canceled");
    Frame();
    EXPECT_EQ(Phases(), "");
}

TEST_F(InputTest, ATapWithinOneFrameIsSeenInTwo) {
    input.ReportDown(kMouse, {1, 1});
    input.ReportUp(kMouse);
    input.ReportDown(kMouse, {2, 2});
    Frame();
    EXPECT_EQ(Phases(), "0 Began");
    EXPECT_TRUE(input.Down(Key::MouseLeft));
    Frame();
    EXPECT_EQ(Phases(), "0 Ended 1 Began");
    EXPECT_TRUE(input.Up(Key::MouseLeft));
}

TEST_F(InputTest, AFlickWithinOneFrameBeginsWhereItCameDown) {
    input.ReportDown(kThumb, {10, 10});
    input.ReportMove(kThumb, {10, 50});
    input.ReportMove(kThumb, {10, 90});
    input.ReportUp(kThumb);
    Frame();
    EXPECT_EQ(Phases(), "0 Began");
    EXPECT_EQ(input.Touches()[0].position, Vec2(10, 10));
    Frame();
    EXPECT_EQ(Phases(), "0 Ended");
    EXPECT_EQ(input.Touches()[0].position, Vec2(10, 90));
    EXPECT_EQ(input.Touches()[0].moved, Vec2(0, 80));
}

TEST_F(InputTest, AKeyPressedForLessThanAFrameIsHeldForOne) {
    struct : IInputGuard {
        bool TakesFinger(Vec2) override { return false; }
        void Follow(const FingerSource&, Vec2, bool) override {}
        bool TakesKey(Key key, bool down) override {
            told += std::string(TypeOf<Key>().Name(static_cast<int>(key))) + (down ? "+ " : "- ");
            return false;
        }
        bool TakesText(const std::string&) override { return false; }
        bool WantsText() const override { return false; }
        std::string told;
    } guard;
    input.SetGuard(&guard);
    for (const bool down : {true, false, true, false}) input.ReportKey(Key::D, down);
    input.ReportKey(Key::F, true);
    std::string frames;
    for (int i = 0; i < 4; ++i) {
        Frame();
        frames += input.Up(Key::D) ? "up " : "";
        frames += input.Down(Key::D) ? "down " : "";
        frames += input.Held(Key::D) ? "held, " : ", ";
    }
    EXPECT_EQ(frames, "down held, up down held, up , , ");
    EXPECT_EQ(guard.told, "D+ F+ D- D+ D- ") << "each report once";
    input.SetGuard(nullptr);
}

TEST_F(InputTest, KeysPlayTheLanesOnlyWhenAsked) {
    input.SetKeyFingers({{Key::D, [] { return Vec2(100, 300); }}});
    const auto press = [&](bool down) {
        input.ReportKey(Key::D, down);
        Frame();
    };
    press(true);
    EXPECT_TRUE(input.Down(Key::D) && input.Held(Key::D));
    EXPECT_EQ(Phases(), "");
    press(false);
    EXPECT_TRUE(input.Up(Key::D));

    input.UseKeyFingers(true);
    press(true);
    EXPECT_EQ(Phases(), "0 Began");
    EXPECT_EQ(input.Touches()[0].position, Vec2(100, 300));
    input.SetTyping(true);  // a text field opens under the held key
    Frame();
    EXPECT_EQ(Phases(), "0 Ended");
    press(false);
    press(true);
    EXPECT_EQ(Phases(), "");
}

}  // namespace

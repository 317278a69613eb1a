#include <gtest/gtest.h>

#include "engine/time/Clock.h"

using namespace engine;

namespace {

struct SmoothTimeTest : testing::Test {
    Clock clock;
    double smooth = 0, ahead = 0, behind = 0;  // the most it was from the scaled time, either way
    float longest = 0, jerk = 0;               // the most by which a step differed from the one before
    unsigned dice = 1;
    double Chance() {
        dice = dice * 1664525u + 1013904223u;
        return (dice >> 16) % 1000 / 1000.0;
    }
    void Frame(double seconds) {
        const float before = clock.smoothDelta;
        clock.Advance(seconds);
        smooth += clock.smoothDelta;
        ahead = std::max(ahead, smooth - clock.time);
        behind = std::max(behind, clock.time - smooth);
        longest = std::max(longest, clock.smoothDelta);
        if (before > 0) jerk = std::max(jerk, std::abs(clock.smoothDelta - before));
    }
};

TEST_F(SmoothTimeTest, KeepsToASongOfThreeMinutesThroughEverySlowFrame) {
    while (clock.time < 180) {
        const bool slow = clock.frame % 600 == 599;
        const double usual =
            clock.time < 60 ? 0.0137 + Chance() * 0.006 : 0.01 + Chance() * 0.05;  // later on a busy machine
        Frame(slow ? 0.25 : usual);
    }
    EXPECT_LT(ahead, 0.004) << "a quick frame after slow ones does not run ahead of the song";
    EXPECT_LT(longest, 0.1f) << "a slow frame is spread over several";
    for (int i = 0; i < 60; ++i) Frame(0.0167);
    EXPECT_NEAR(smooth, clock.time, 0.002);
}

// A display shows each picture equally long, and only the frames' beginnings are measured a little early or late.
TEST_F(SmoothTimeTest, MovesEvenlyAtSixtyFramesASecond) {
    for (double late = 0; clock.time < 60;) {
        const double before = std::exchange(late, Chance() * 0.002);
        Frame(1.0 / 60 + late - before);
    }
    EXPECT_LT(jerk, 0.001f);
}

TEST_F(SmoothTimeTest, MovesEvenlyFromPictureToPictureWhateverIsPressedBetween) {
    while (clock.time < 10) {
        const double before = smooth, pressed = Chance() / 60;
        clock.isSeen = false;
        Frame(pressed);
        clock.isSeen = true;
        Frame(1.0 / 60 - pressed);
        ASSERT_NEAR(smooth - before, 1.0 / 60, 0.0005);
    }
}

TEST_F(SmoothTimeTest, APressAfterAPauseDoesNotRaceOnEither) {
    for (int i = 0; i < 10; ++i) Frame(0.02);
    clock.isSeen = false;
    Frame(1);
    EXPECT_NEAR(clock.smoothDelta, 0.02, 0.001);
    EXPECT_NEAR(clock.Behind(), 0.98, 0.001);
    clock.isSeen = true;
    for (int i = 0; i < 60; ++i) Frame(0.02);
    EXPECT_NEAR(smooth, clock.time, 0.002) << "nothing of it is lost";
}

TEST_F(SmoothTimeTest, StandsWithTheScaleAndForgetsItsDebt) {
    for (int i = 0; i < 10; ++i) Frame(0.02);
    EXPECT_FLOAT_EQ(clock.smoothDelta, 0.02f);
    clock.scale = 0;
    Frame(0.02);
    EXPECT_EQ(clock.smoothDelta, 0);
    clock.scale = 0.5f;
    Frame(0.02);
    EXPECT_FLOAT_EQ(clock.smoothDelta, 0.01f);
    Frame(1);
    clock.ResetSmoothing();
    Frame(0.02);
    EXPECT_FLOAT_EQ(clock.smoothDelta, 0.01f);
}

}  // namespace

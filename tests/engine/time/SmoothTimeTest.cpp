#include <gtest/gtest.h>

#include "engine/time/Clock.h"

using namespace engine;

namespace {

struct SmoothTimeTest : testing::Test {
    Clock clock;
    double smooth = 0, ahead = 0, behind = 0;  // the most it was from the scaled time, either way
    float longest = 0;
    void Frame(double seconds) {
        clock.Advance(seconds);
        smooth += clock.smoothDelta;
        ahead = std::max(ahead, smooth - clock.time);
        behind = std::max(behind, clock.time - smooth);
        longest = std::max(longest, clock.smoothDelta);
    }
};

TEST_F(SmoothTimeTest, KeepsToASongOfThreeMinutesThroughEverySlowFrame) {
    unsigned dice = 1;
    while (clock.time < 180) {
        dice = dice * 1664525u + 1013904223u;
        const double jitter = (dice >> 16) % 1000 / 1000.0 * 0.006;
        const bool slow = clock.frame % 600 == 599;
        Frame(slow ? 0.25 : clock.time < 90 ? 0.0137 + jitter : 0.0303 + jitter);  // at half the rate later on
    }
    EXPECT_LT(ahead, 0.05);
    EXPECT_LT(longest, 0.1f) << "a slow frame is spread over several";
    for (int i = 0; i < 60; ++i) Frame(0.0167);
    EXPECT_NEAR(smooth, clock.time, 0.002);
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

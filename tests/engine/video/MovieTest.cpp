/*
 * Plays a video and a Lottie animation in a host without a window and compares pictures, endings
 * and failures. The players report to two counters in the fixture, which the tests read after
 * stepping the host for a while. Opening may take many steps, so the video tests wait until the
 * player is either prepared or has failed.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/draw/Texture.h"
#include "engine/files/DataFolder.h"
#include "engine/host/Host.h"
#include "engine/scene/World.h"
#include "engine/video/LottiePlayer.h"
#include "engine/video/VideoPlayer.h"

using namespace engine;

namespace {

// The path is relative, so the tests must run from the folder that contains build.
constexpr const char* kVideo = "build/resources/cached_songs/5.mp4";

struct Movie : testing::Test {
    template <class Player>
    Player& Make() {
        Player& player = Create("Movie").Add<Player>();
        player.failed += [this](const std::string&) { ++failures; };
        player.ended += [this] { ++ends; };
        return player;
    }
    void WaitFor(const MoviePlayer& player) {
        // Gives up after 1200 steps, so a player that never answers fails the test instead of
        // hanging it. An earlier failure ends the wait at once.
        for (int frame = 0; frame < 1200 && !player.IsPrepared() && failures == 0; ++frame) host.Step();
    }
    Host host{{.headless = true}};
    int failures = 0, ends = 0;
};

}  // namespace

TEST_F(Movie, AVideoMovesAndLoops) {
    VideoPlayer& player = Make<VideoPlayer>();
    player.Open("no such file");  // its answer is dropped
    player.Open(kVideo);
    WaitFor(player);
    ASSERT_TRUE(player.IsPlaying());
    EXPECT_EQ(player.Picture()->Size(), Vec2(540, 810));
    const Pixels first = player.Picture()->Read();
    host.RunFor(1);
    EXPECT_NE(player.Picture()->Read().rgba, first.rgba);
    // Together with the second before, this passes the end exactly once.
    host.RunFor(player.Length());
    EXPECT_EQ(std::pair(ends, failures), std::pair(1, 0));
}

TEST_F(Movie, WhatIsNoVideoFailsAndOpensNothingElse) {
    // The third content below is a playlist that names this real video. Following it would
    // succeed, so the failure shows that the player did not.
    std::filesystem::copy_file(kVideo, TheDataFolder().PathOf("real.mp4"));
    for (const char* content : {"", "<html>", "ffconcat version 1.0\nfile real.mp4\n"}) {
        std::ofstream(TheDataFolder().PathOf("bad.mp4")) << content;
        // WaitFor would return immediately with the count of the round before.
        failures = 0;
        VideoPlayer& player = Make<VideoPlayer>();
        player.Open(TheDataFolder().PathOf("bad.mp4"));
        WaitFor(player);
        EXPECT_EQ(failures, 1) << content;
    }
}

TEST_F(Movie, ALottieAnimationHasStraightColoursAndEnds) {
    LottiePlayer& player = Make<LottiePlayer>();
    // The broken text also counts as a failure, the one expected at the end, and the player can be
    // used again after it.
    EXPECT_FALSE(player.Open(R"({"v": "5.5.2", "layers": [)"));
    player.loops = false;
    ASSERT_TRUE(player.Open(R"({"v": "5.5.2", "fr": 30, "ip": 0, "op": 30, "w": 100, "h": 50, "layers": [
        {"ty": 1, "ind": 1, "ip": 0, "op": 30, "st": 0, "sw": 100, "sh": 50, "sc": "#ff0000", "ks": {"o": {"a": 0, "k": 50}}}]})"));
    const std::uint8_t* middle = player.Picture()->Read().At(256, 128);
    // Red stays full at half opacity. Colours multiplied by their alpha would give about 128 here.
    EXPECT_GT(middle[0], 250);
    EXPECT_EQ(middle[2], 0);
    EXPECT_NEAR(middle[3], 128, 2);
    // Thirty frames at 30 a second last one second, so the end is passed, and without looping it
    // comes once.
    host.RunFor(1.5);
    EXPECT_EQ(std::pair(ends, failures), std::pair(1, 1));
    EXPECT_FALSE(player.IsPlaying());
}

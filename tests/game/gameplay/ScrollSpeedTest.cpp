#include "game/gameplay/engine/ScrollSpeed.h"

#include <gtest/gtest.h>

#include "game/songs/ConfigSongDataItem.h"

using namespace game;

TEST(ScrollSpeed, FindsTheTrackOfAMoment) {
    ScrollSpeed speed;
    speed.SetTracks("0;10;20", "1;2;1", "");
    // The second track starts at 10; played twice as fast, the third one starts at 15.
    const std::pair<float, int> moments[] = {{-2, 0}, {9.9f, 0}, {10, 1}, {14.9f, 1}, {15, 2}, {99, 2}};
    for (const auto& [time, track] : moments) EXPECT_EQ(speed.GetCurrentTrackIndex(time), track) << time;
    EXPECT_EQ(speed.GetTrackIndexBaseOnTime(10), 0);
    speed.scale = 2;
    EXPECT_EQ(speed.GetCurrentTrackIndex(5), 1);
}

TEST(ScrollSpeed, PlaysSongsWhoseTracksMakeNoSense) {
    ScrollSpeed speed;
    speed.SetTracks("", "", "");
    EXPECT_FLOAT_EQ(speed.GetCameraSpeed(3, 5), 3);
    speed.SetTracks("0;x;20", "1;2", "");
    EXPECT_EQ(speed.GetCurrentTrackIndex(5), 1);
}

TEST(ScrollSpeed, TakesItsBaseFromTheBestSource) {
    ConfigSongDataItem song;
    ScrollSpeed speed;
    speed.SetBeginSpeed(song, 1900, 4.8f);
    EXPECT_FLOAT_EQ(speed.Base(), 19.2f);
    song.speedByChartwright = 7;
    speed.SetBeginSpeed(song, 1900, 4.8f);
    EXPECT_FLOAT_EQ(speed.Base(), 7);
    song.speedByTempo = {{0.0f, 5.0f}, {2.0f, 6.0f}, {2.01f, 8.0f}};
    speed.SetBeginSpeed(song, 1900, 4.8f);
    EXPECT_FLOAT_EQ(speed.Base(), 5);
    EXPECT_FLOAT_EQ(speed.GetCorrectSpeedByNoteTime(1.9f), 5);
    EXPECT_FLOAT_EQ(speed.GetCorrectSpeedByNoteTime(3), 8);
    EXPECT_FLOAT_EQ(speed.Distance(1, 3), 5 + 0.01f * 6 + 0.99f * 8);
    speed.FollowTempo(3);  // one step at a time
    EXPECT_FLOAT_EQ(speed.Base(), 6);
    speed.FollowTempo(3);
    EXPECT_FLOAT_EQ(speed.Base(), 8);
}

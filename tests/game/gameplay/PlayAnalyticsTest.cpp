#include "Fingers.h"
#include "engine/host/Journal.h"
#include "game/gameplay/judging/score/StarCrownManager.h"

using namespace game;

namespace {

struct Analytics : Fingers {
    Analytics() { engine::TheJournal().Keep(); }
    static long Told(const std::string& event) {
        return std::ranges::count_if(engine::TheJournal().Lines(), [&](const std::string& line) {
            return line.find("analytics") != line.npos && line.find(event) != line.npos;
        });
    }
};

}  // namespace

TEST_F(Analytics, FollowsAPlay) {
    Core().isAutoPlay = true;
    song->songName = "Moon";
    Begin(Beats(50, 0.5f));
    EXPECT_EQ(Told("song_ap"), 1);
    Play(1);
    EXPECT_EQ(Told("unique_song_start"), 1);
    EXPECT_EQ(Told("start_type=song_start_first"), 1);
    WaitFor(14.9);
    EXPECT_EQ(Told("threshold_hit"), 0);
    engine::TheWorld().SendPaused(true);
    EXPECT_EQ(Told("pause_reason=app_lost_focus"), 1);
    engine::TheWorld().SendPaused(false);
    Core().UnPauseInterup();
    WaitFor(20);
    EXPECT_EQ(Told("threshold_level=15000"), 1);
    EXPECT_EQ(Told("me_start"), 1);
    for (const float progress : {0.4f, 0.7f, 1.0f}) StarCrownManager::Instance().OnProgressUpdated(progress);
    EXPECT_EQ(Told("unique_song_end"), 1);

    Core().ReplayGame();
    Core().StartGame();
    Play(1);
    EXPECT_EQ(Told("song_ap"), 2);
    EXPECT_EQ(Told("unique_song_start"), 1) << "only once for a song";
    EXPECT_EQ(Told("start_type=song_start_first"), 2);
}

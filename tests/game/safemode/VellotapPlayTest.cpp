// Whole plays of Vellotap: by a perfect player, a late one, and one who errs.
#include "VellotapPlay.h"

using namespace game::vellotap;

namespace {
const ScoreModel& Score() { return *VellotapPlay::Play()->UI().GetScoreModel(); }
}  // namespace

TEST(VellotapPlay, TouchesAtEveryNotesTimeArePerfect) {
    VellotapPlay game;
    ASSERT_TRUE(game.Open("ode-to-joy"));
    game.PlayTo(30);
    ASSERT_TRUE(game.Play());
    const ScoreModel& score = Score();
    EXPECT_EQ(score.MissCount, 0);
    EXPECT_EQ(score.GreatCount + score.GoodCount, 0);
    EXPECT_GT(score.PerfectCount, 40);
    EXPECT_EQ(score.Combo, score.PerfectCount);
    const int n = score.PerfectCount;
    EXPECT_EQ(score.Score, 100 * (20 + 2 * std::clamp(n - 20, 0, 30) + 3 * std::max(n - 50, 0)));
}

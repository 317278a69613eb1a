/*
 * Checks which closing text a finished song gets from its stars and hit counts, how repeated
 * scoring adds up, and what clearing leaves in place.
 */
#include "../TestRun.h"
#include "game/player/inventory/Counter.h"

using namespace game;

using Counting = TestRun;

TEST_F(Counting, TheLastWordsFollowHowTheSongWasPlayed) {
    Counter counter;
    const auto state = [&] { return counter.GetTextStateWhenFinishSong(); };
    EXPECT_TRUE(state() >= 6 && state() <= 9);
    counter.star = 3;
    counter.perfect = counter.perfect_streak = counter.current_perfect_streak = 40;
    EXPECT_EQ(state(), 10);
    counter.current_perfect_streak = 3;
    EXPECT_EQ(state(), 1);
    counter.good = 1;
    EXPECT_TRUE(state() >= 2 && state() <= 5);
    counter.continue_count = 1;
    EXPECT_TRUE(state() >= 6 && state() <= 9);

    // Count returns the running total, so the two calls give 5 and 10.
    EXPECT_EQ(counter.Count("Score", 5) + counter.Count("Score", 5), 15);
    EXPECT_EQ(counter.GetQuantity("Score"), 0);
    EXPECT_EQ(counter.listScore, (std::vector{5, 5}));

    counter.getSagaPointFunc = [] { return 12; };
    // Clearing resets the tallies but keeps getSagaPointFunc, which still answers 12.
    counter.Clear();
    EXPECT_TRUE(counter.listScore.empty() && counter.star == 0);
    EXPECT_EQ(counter.sagaCurrentPoint(), 12);
}

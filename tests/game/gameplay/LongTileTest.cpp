#include "Fingers.h"
#include "game/tiles/long/TileLongDefault.h"

using namespace game;

namespace {

struct LongTiles : Fingers {
    // Of a second, which is four tiles here.
    TileBase& Press() {
        Begin({Long(0, 1), Note(4, 2)});
        WaitFor(0);
        Down(OnLine(0));
        return *Core().activeTiles[0];
    }
};

}  // namespace

TEST_F(LongTiles, AreAsLongAsTheirNotes) {
    Begin({Long(0, 1), Note(4, 2)});
    const TileBase& tile = *Core().activeTiles[0];
    EXPECT_NEAR(tile.ContentSize().y, 4 * 4.8f, 0.01f);
    EXPECT_NEAR(tile.GetYTop() - tile.Position().y, 4 * 4.8f, 0.01f);
}

TEST_F(LongTiles, AreDoneWhenTheyWereHeldToTheirEnd) {
    const TileBase& tile = Press();
    EXPECT_TRUE(tile.isHit);
    WaitFor(0.8);
    EXPECT_EQ(completed, 0);
    EXPECT_GT(tile.GetCompletePercent(), 0.5f);
    WaitFor(1);
    EXPECT_GT(completed, 0);
    EXPECT_FALSE(tile.IsHold());
    const int score = TheCounter().score;
    Up();
    WaitFor(1.5);
    EXPECT_EQ(TheCounter().score, score);
    EXPECT_EQ(TheCounter().tile_hit, 1);
    EXPECT_EQ(lost, 0);
}

TEST_F(LongTiles, TickWhileTheyAreHeld) {
    Press();
    EXPECT_EQ(hits.size(), 1u);
    EXPECT_EQ(TheCounter().score, 5);
    WaitFor(0.5);  // a tick each 0.2 seconds
    EXPECT_EQ(TheCounter().score, 15);
    EXPECT_EQ(TheCounter().perfect_streak, 3);
    EXPECT_EQ(TheCounter().perfect, 1);
    Up();
    WaitFor(2);
    EXPECT_EQ(TheCounter().score, 15);
    EXPECT_EQ(completed, 0);
    EXPECT_EQ(lost, 0) << "letting go costs only the rest";
}

TEST_F(LongTiles, AreWorthTheSameWhereTheyDissolve) {
    const auto source = engine::TheAssets().Load<engine::Template>("templates/play/TileLong");
    auto& dissolve = source->Root().Get<TileLongDefault>()->dissolve;
    const auto scoreOf = [&](DissolveOverrideMode mode, float length, double tapped, double held) {
        Open();  // with tiles that were made for it
        dissolve.dissolveOverrideMode = mode;
        TheCounter().Clear();
        Begin({Long(0, length), Note(4, 2)});
        WaitFor(tapped);
        Down(OnLine(0));
        WaitFor(held);
        Up();
        WaitFor(3);
        Core().Stop();
        return TheCounter().score;
    };
    for (const float length : {0.3f, 0.5f, 1.0f, 1.2f, 1.5f, 1.7f, 2.5f}) {
        for (const double tapped : {-0.05, 0.0, 0.05}) {
            for (const double held : {length + 0.1, length / 3.0}) {
                EXPECT_EQ(scoreOf(DissolveOverrideMode::Always, length, tapped, held),
                          scoreOf(DissolveOverrideMode::Never, length, tapped, held))
                    << length << " s, tapped at " << tapped << ", held for " << held;
            }
        }
    }
}

TEST_F(LongTiles, GiveNothingMoreOnceTheRoundIsLost) {
    Begin({Long(0, 3), Note(1, 2), Note(4, 2)});
    WaitFor(0);
    Down(OnLine(0));
    WaitFor(1);
    Down(OnLine(3), 2);
    ASSERT_EQ(lost, 1);
    const int score = TheCounter().score;
    Play(0.5);
    EXPECT_EQ(TheCounter().score, score);
    EXPECT_EQ(TheCounter().current_perfect_streak, 0);
}

TEST_F(LongTiles, AreMissedWhenTheirHeadIsGone) {
    Begin({Long(0, 1), Note(4, 2)});
    WaitFor(0.3);
    EXPECT_EQ(lost, 0);
    WaitFor(0.5);
    EXPECT_EQ(lost, 1);
}

#include "Fingers.h"
#include "game/tiles/long/TileLongDefault.h"

using namespace game;

namespace {

struct LongTiles : Fingers {
    // Begins a song with a held tile of one second, as long as four short tiles, and presses it.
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

TEST_F(LongTiles, AreHeldForAsLongAsAnyFingerIsOnThem) {
    const engine::Vec2 place = OnLine(0), edge(5, place.y), beside = OnLine(1);
    const std::pair<const char*, std::function<void()>> seconds[] = {
        {"the other thumb takes over", [&] { Down(place + engine::Vec2(20, 40), 2), Up(1); }},
        {"another one taps on it", [&] { Down(place, 2), Up(2); }},
        {"another one brushes it", [&] { Down(beside, 2), Move(edge, 2), Move(beside, 2), Up(2); }},
        {"the first one slides off, and another one stays", [&] { Down(place, 2), Move(beside, 1), Up(1); }},
        {"the first one comes back", [&] { Down(place, 2), Move(beside, 1), Move(place, 1), Up(2); }},
    };
    for (const auto& [what, second] : seconds) {
        Core().Stop();
        TheCounter().Clear();
        completed = 0;
        const TileBase& tile = Press();
        WaitFor(0.4);
        second();
        EXPECT_TRUE(tile.IsHold()) << what;
        WaitFor(1.1);
        EXPECT_GT(completed, 0) << what;
        EXPECT_EQ(TheCounter().tile_hit, 1) << what;
        Up(1), Up(2);
    }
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
    struct Player {
        double tapped, held;     // seconds off the note's beginning and end
        engine::Vec2 drifts{0};  // the finger on the screen, when half of it is held
        std::vector<double> frames{1.0 / 60};
    };
    const auto scoreOf = [&](DissolveOverrideMode mode, float length, const Player& player) {
        Open();  // a play of its own, as tiles read this setting when they are made
        dissolve.dissolveOverrideMode = mode;
        TheCounter().Clear();
        Begin({Long(0, length), Note(4, 2)});
        const auto playUntil = [&](double time) {
            for (std::size_t i = 0; Core().elapsedTime < time && !Core().isEnded; ++i) {
                Frames(1, player.frames[i % player.frames.size()]);
            }
        };
        playUntil(player.tapped);
        const engine::Vec2 place = OnLine(0);
        Down(place);
        if (mode == DissolveOverrideMode::Always) Core().cam->orthographicSize *= 0.95f;  // as it does in such themes
        playUntil(length / 2);
        Move(place + player.drifts);
        playUntil(length + player.held);
        Up();
        playUntil(length + 0.5);
        Core().Stop();
        return TheCounter().score;
    };
    const std::pair<const char*, Player> players[] = {
        {"exact", {0, 0.1}},
        {"early", {-0.05, 0.1}},
        {"late", {0.05, 0.1}},
        {"lets go a little early", {0, -0.05}},
        {"lets go early", {0, -0.2}},
        {"drifts upwards", {0, 0.1, {0, -150}}},
        {"drifts downwards", {0, 0.1, {0, 150}}},
        {"drifts out of the lane", {0, 0.1, {400, 0}}},
        {"at 30 frames a second", {0, 0.1, {}, {1.0 / 30}}},
        {"on a phone that stutters", {0, 0.1, {}, {0.016, 0.016, 0.07, 0.02, 0.033}}},
    };
    for (const auto& [who, player] : players) {
        for (const float length : {0.3f, 1.0f, 1.2f, 1.7f}) {
            EXPECT_EQ(scoreOf(DissolveOverrideMode::Always, length, player),
                      scoreOf(DissolveOverrideMode::Never, length, player))
                << who << ", " << length << " s";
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

// Those of a player's own song may be a little shorter than a tap's tile.
TEST_F(LongTiles, AreMissedHoweverShortTheyAre) {
    for (const char* name : {"TileLong", "themed/TileLongCustomMeow"}) {
        Core().Stop();
        lost = 0;
        theme = {"TileShort", name};
        Begin({Long(0, 0.2f), Note(4, 2)});
        WaitFor(1);
        EXPECT_EQ(lost, 1) << name;
    }
}

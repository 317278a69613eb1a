// A play that is lost: what the player is offered, and how each answer ends.
#include "PlayCourse.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/sound/AudioSource.h"
#include "game/kit/signals/SignalBus.h"
#include "game/sdk/playback/Session.h"
#include "game/session/losing/ButtonReplay.h"
#include "game/session/losing/GameplayProcess.h"
#include "game/session/losing/ReviveScreenUI.h"
#include "game/session/losing/ReviveWithCoins.h"
#include "game/tutorial/SkipTutorial.h"

using namespace game;

namespace {

// The helpers look up the core and the screen anew at each call, because a test may open the scene
// several times and a kept reference would outlive its object. Screen and IsOffered need the play
// scene to be there, as they use what they find without a check.
struct Losing : PlayCourse {
    static GamePlayCore& Core() { return GamePlayCore::Instance(); }
    static ReviveScreenUI& Screen() { return *engine::TheWorld().FindAny<ReviveScreenUI>(); }
    static bool IsOffered() { return Screen().State() == ReviveScreenState::CountDown; }
    static bool IsAtResult() { return SceneManager::CurrentScene() == Scenes::ResultUI; }

    // Plays well for some seconds, and then no more.
    void LoseAfter(double seconds) {
        Open();
        ASSERT_TRUE(Until(&Ready));
        StartByItself();
        // Sixty frames make a second: 5 gives 300 frames of faultless play, and 0 takes the help
        // away at once, so that the very first note is missed.
        Frames(static_cast<int>(seconds * 60));
        Core().isAutoPlay = false;
        ASSERT_TRUE(Until([] { return Core().isEnded; }));
    }
    // Seconds by which the song is ahead of the notes, beyond what it always is.
    static double SoundOffset() {
        // The source counts in seconds of the song, elapsedTime in seconds of play, so the first
        // is divided by the speed. At scale 1.5 a source at 3.0 stands for 2.0; with 1.9 elapsed
        // and a delay of 0.1 the offset is 0.
        return Core().source->Time() / Core().CurrentScale() - Core().elapsedTime - Core().DelaySync();
    }
    // How far the tile that is due next stands from where the line will be by then.
    static float FieldOffset() {
        // Needs at least one active tile, and takes the front one as the next due.
        const TileBase& tile = *Core().activeTiles.front();
        const double due = tile.noteData->timeAppearScaleApplied / Core().CurrentScale();
        // The way the field still has to scroll between now and the moment the tile is due. Taking
        // it off leaves 0 when tiles and clock agree.
        const auto way = static_cast<float>(Core().Speed().Distance(Core().elapsedTime, due));
        return tile.Position().y + Core().tileSizeY / 2 - Core().perfectLine->Position().y - way;
    }
};

}  // namespace

TEST_F(Losing, AVideoTakesThePlayBackAndItGoesOnInTime) {
    LoseAfter(5);
    ASSERT_TRUE(Until(&IsOffered, 3));
    const double lostAt = Core().elapsedTime;
    Frames(40);
    Screen().OnTileClick();
    // A second tap in the same moment must not show a second video or use up a second continue.
    Screen().OnTileClick();
    ASSERT_TRUE(Until([] { return Core().isPlaying; }, 5));
    // The play goes back two seconds: lost at 6.0, it resumes at 4.0.
    EXPECT_NEAR(Core().elapsedTime, lostAt - 2, 0.05);
    EXPECT_EQ(CountOf("video Reward"), 1);
    EXPECT_EQ(Controller()->session->numContinue, 1);
    Core().isAutoPlay = true;
    // 150 frames are two and a half seconds, enough to pass the stretch that was rewound. Dividing
    // the field's offset by the camera speed turns a distance into time, so the limit is 5
    // milliseconds.
    for (int i = 0; i < 150; ++i) {
        Frames();
        ASSERT_TRUE(Core().source->Playing());
        ASSERT_NEAR(SoundOffset(), 0, 0.02) << "after " << i << " frames";
        ASSERT_NEAR(FieldOffset() / Core().currentCameraSpeed, 0, 0.005) << "after " << i << " frames";
    }
    ASSERT_TRUE(Until(&IsAtResult, 30));
    // Twelve and no more: notes met again after the rewind are not counted twice.
    EXPECT_EQ(TheCounter().perfect, kBeats);
}

// The song has not begun where the play goes on.
TEST_F(Losing, TheFirstNoteCanBeLost) {
    LoseAfter(0);
    ASSERT_TRUE(Until(&IsOffered, 3));
    Screen().OnTileClick();
    ASSERT_TRUE(Until([] { return Core().isPlaying; }, 5));
    // Two seconds back from the first note lies before the song's start, so the clock is negative
    // and the sound has to wait until it is due.
    EXPECT_LT(Core().elapsedTime, 0);
    EXPECT_FALSE(Core().source->Playing());
    Core().isAutoPlay = true;
    ASSERT_TRUE(Until([] { return Core().source->Playing(); }, 3));
    Frames(60);
    EXPECT_NEAR(SoundOffset(), 0, 0.02);
    EXPECT_FALSE(Core().isEnded);
}

TEST_F(Losing, WhateverIsNoRevivalLeadsToTheResult) {
    // ad is how the rewarded video ends, and answer is what the player does at the offer. A
    // revival needs both a tap and a reward, so each case lacks one of them.
    struct Case {
        const char *name, *ad;
        void (*answer)(ReviveScreenUI&);
    };
    constexpr auto tap = [](ReviveScreenUI& screen) { screen.OnTileClick(); };
    for (const Case& c : {Case{"closed", "Close", tap}, Case{"failed", "Failure", tap},
                          Case{"missing", "NotReady", tap}, Case{"time-out", "Reward", [](ReviveScreenUI&) {}},
                          Case{"declined", "Reward", [](ReviveScreenUI& screen) { screen.OnLeaveClick(); }},
                          Case{"impatient", "Reward", [](ReviveScreenUI& screen) {
                                   // Repeated taps beside the offer count as leaving it.
                                   for (int i = 0; i < 5; ++i) screen.OnBackgroundClick();
                               }}}) {
        SCOPED_TRACE(c.name);
        engine::TheSettings().Set("ads.rewarded", c.ad);
        // The journal runs on through all the cases, so the count is taken as a difference.
        const auto ends = CountOf("session_end");
        LoseAfter(3);
        ASSERT_TRUE(Until(&IsOffered, 3));
        c.answer(Screen());
        ASSERT_TRUE(Until(&IsAtResult, 7));
        EXPECT_EQ(CountOf("session_end"), ends + 1);
    }
}

TEST_F(Losing, CoinsArePaidOnceAndTheNextTapGoesOn) {
    LoseAfter(3);
    PlayerDataService::Instance().AddCoin(500);
    ASSERT_TRUE(Until(&IsOffered, 3));
    // Both are read before the tap, since paying changes the balance.
    const int price = ReviveWithCoins::CalculateRevivePrice(), before = PlayerDataService::Instance().GetCoin();
    Screen().OnTileClick();
    Screen().OnTileClick();
    ASSERT_TRUE(Until([] { return !Core().isEnded; }, 3));
    EXPECT_EQ(PlayerDataService::Instance().GetCoin(), before - price);
    // After paying with coins the game is no longer ended but stands still, and the player's next
    // hit sets it going.
    EXPECT_FALSE(Core().isPlaying);
    // Tiles already hit can still be in the list, so the first one not hit is looked for.
    const auto due = std::ranges::find_if(Core().activeTiles, [](const auto& tile) { return !tile->isHit; });
    (*due)->Hit(Core().perfectLine->Position());
    EXPECT_TRUE(Core().isPlaying);
    Core().isAutoPlay = true;
    Frames(60);
    EXPECT_NEAR(SoundOffset(), 0, 0.02);
    EXPECT_FALSE(Core().isEnded);
}

TEST_F(Losing, ASongLostAtOnceMayBeBegunAnew) {
    LoseAfter(0);
    ASSERT_TRUE(Until(&IsOffered, 3));
    EXPECT_FALSE(Screen().replay->Owner().Active());
    ASSERT_TRUE(Until([] { return Screen().replay->Owner().Active(); }, 2));
    // The first answer holds. If the later two counted, leaving would bring the result and the
    // tile a revival.
    Screen().OnReplayClick();
    Screen().OnLeaveClick();
    Screen().OnTileClick();
    ASSERT_TRUE(Until([] { return !Core().isEnded; }, 5));
    Frames(30);
    ASSERT_TRUE(Ready());
    StartByItself();
    ASSERT_TRUE(Until(&IsAtResult, 30));
    EXPECT_EQ(TheCounter().perfect, kBeats);
}

TEST_F(Losing, TheOffersOfAPlayAreCounted) {
    LoseAfter(3);
    // Set between the loss and the offer, while the screen has not yet asked whether the player
    // may continue.
    Controller()->session->numContinue = 6;
    EXPECT_FALSE(Controller()->CanContinue());
    EXPECT_TRUE(Until(&IsAtResult, 3));
}

TEST_F(Losing, BeginnersGoOnForFree) {
    TheSkipTutorial().isSkipped = false;
    engine::ThePreferences().SetInt("IS_NEW_USER", -1);
    LoseAfter(3);
    // Nobody taps here: the play has to resume without being asked.
    ASSERT_TRUE(Until([] { return !Core().isEnded; }, 5));
    EXPECT_FALSE(IsOffered());
}

TEST(GameplayProcesses, RunByPriorityUntilOneActs) {
    using Names = std::string*;
    struct Passing : GameplayProcess<Names> {
        Passing(int priority, char mark) : GameplayProcess(priority), name(mark) {}
        void Execute(const Names& all) override {
            *all += name;
            if (name != '!') PassOn(all);
        }
        const char name;
    };
    const auto make = [](int priority, char mark) { return std::make_shared<Passing>(priority, mark); };
    // Higher priority runs first, and equal ones keep the order given: a and b (5), c (-1), !
    // (-2). The mark ! does not pass on, so d is never reached, and the null entry is skipped.
    GameplayProcessHandler<Names> handler(
        {make(-1, 'c'), make(5, 'a'), nullptr, make(5, 'b'), make(-2, '!'), make(-3, 'd')});
    std::string order;
    handler.Execute(&order);
    handler.Dispose();
    // After Dispose nothing runs any more, so the text does not grow.
    handler.Execute(&order);
    EXPECT_EQ(order, "abc!");
}

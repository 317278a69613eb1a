// The revive screen, and the popup of an event in its place: how each answer ends.
#include "Losing.h"
#include "engine/space/BoxCollider.h"
#include "engine/ui/RectBox.h"
#include "game/kit/composition/GameService.h"
#include "game/liveops/events/EventService.h"
#include "game/player/currency/GameplayCoinTopWidget.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/session/losing/screen/BubbleChatUI.h"
#include "game/session/losing/screen/GameplayRevivePopup.h"
#include "game/session/losing/screen/ReviveWithCoins.h"
#include "game/tiles/special/TileSpam.h"
#include "platform/ads/AdScreen.h"

using namespace game;

namespace {

struct ReviveScreen : Losing {
    static int Coins() {
        return FindGameService<CurrencyService<CurrencyType>>()->GetCurrencyBalance(CurrencyType::Coin);
    }
    static float TimeLeft() { return Screen().reviveTile->countdown->Left(); }
    static void TapTileTwice() {
        Tap("PlayOn");
        Tap("PlayOn");
    }
};

}  // namespace

TEST_F(ReviveScreen, AVideoTakesThePlayBackAndItGoesOnInTime) {
    // The event carries this stored count in its name, hence song_revive_9 in the course below.
    engine::ThePreferences().SetInt("pref_continue_click_counter", 9);
    OfferAfter(5);
    const double lostAt = Core().elapsedTime;
    Frames(40);
    TapTileTwice();
    ASSERT_TRUE(Until(&IsPlaying, 5));
    // The play goes back to two seconds before the loss, so the lost tile comes down once more.
    EXPECT_NEAR(Core().elapsedTime, lostAt - 2, 0.05);
    EXPECT_EQ(CountOf("ad       video"), 1);
    EXPECT_EQ(Revival::Count(), 1);
    EXPECT_EQ(TheCounter().continue_count, 1);
    EXPECT_EQ(TheCounter().cache_ads_continue, 1);
    EXPECT_EQ(SceneManager::Instance().SceneLocation, SceneLocationForAnalytics::gameplay);
    ExpectCourse({"song_fail ", "revive_type=reward_ads", "revive_type=single", "song_revive_9 by=reward_ads count=1",
                  "action=revive", "video Reward", "continue_success by=reward_ads count=1", "revive_type=ad "});
    ExpectInStep(150);
    // At the end of the song the perfect hits come to the number of beats, so the rewind has
    // neither dropped a note nor counted one twice.
    ASSERT_TRUE(Until([] { return TheCounter().perfect == kBeats; }));
}

TEST_F(ReviveScreen, ATapThatComesTooLateForTheSongBuysNothing) {
    Do("coins", {"200"});
    LoseAfter(3);
    ASSERT_TRUE(Until([] { return Screen().reviveTile->Active(); }, 3));
    // The tile is seen but does not take taps yet, so this one, still meant for the song, costs
    // nothing. The same tap buys once IsOffered holds.
    Tap("PlayOn");
    ASSERT_TRUE(Until(&IsOffered, 1));
    EXPECT_EQ(Coins(), 200);
    Tap("PlayOn");
    EXPECT_LT(Coins(), 200);
}

// That tile stood still while the field went on; the song goes back to its note, and so must the field.
TEST_F(ReviveScreen, APlayLostWhileDrummingGoesOnInStep) {
    constexpr int kSpam = 70;
    MidiWriter chart;
    chart.Track("").Tempo(0, 500'000).Track("main2");
    chart.Notes({{96, 1, 0, 240}});
    for (int lane = 0; lane < 4; ++lane) chart.On(480, 96 + lane, kSpam);
    for (int lane = 0; lane < 4; ++lane) chart.Off(2400, 96 + lane);
    const auto bytes = chart.Notes({{98, 1, 2400, 2640}}).Track("relation").Bytes();
    Serve("tune.mid", {bytes.begin(), bytes.end()});
    PlayFor(0);
    // By now the drumming tile has to be the lowest one. The cast below relies on that:
    // dynamic_cast to a reference throws if it is another kind of tile.
    ASSERT_TRUE(Until([] { return Core().elapsedTime > 1.7; }));
    Core().isAutoPlay = false;
    Core().Taps().TapBackground(Core().activeTiles.back()->Position());
    ASSERT_TRUE(Until(&IsOffered, 3));
    const auto& drum = dynamic_cast<TileSpam&>(*The<GamePlayLoseLogic>().GetLowestTile());

    Revival::Grant({.withRewind = false});
    Frames(60);
    EXPECT_TRUE(drum.hit_box->Enabled()) << "only a tap on it lets the song go on";
    // The same sum as in FieldOffset, but for the last tile, since the drumming tile in front does
    // not move with the field.
    const float apart = Core().activeTiles.back()->Position().y - Core().perfectLine->Position().y;
    const double due = Core().activeTiles.back()->noteData->timeAppearScaleApplied;
    EXPECT_NEAR(apart + Core().tileSizeY / 2, Core().Speed().Distance(Core().elapsedTime, due), 0.01);
}

// The song has not begun where the play goes on.
TEST_F(ReviveScreen, TheFirstNoteCanBeLost) {
    for (const float start : {0.0f, 1.0f}) {
        SCOPED_TRACE(start);
        song->startTime = start;
        OfferAfter(0);
        Tap("PlayOn");
        ASSERT_TRUE(Until(&IsPlaying, 5));
        // Going back from the first note leads to a time below zero, where the song is not to
        // sound yet; it has to set in by itself later.
        EXPECT_LT(Core().elapsedTime, 0);
        EXPECT_FALSE(Core().source->Playing());
        Core().isAutoPlay = true;
        ASSERT_TRUE(Until([] { return Core().source->Playing(); }, 3));
        Frames(2);
        ExpectInStep(60);
    }
}

TEST_F(ReviveScreen, AVideoThatBringsNothingLeavesTheOfferOpen) {
    OfferAfter(3);
    for (const char* outcome : {"Close", "Failure", "NotReady", "Reward"}) {
        SCOPED_TRACE(outcome);
        VideosEndWith(outcome);
        Tap("PlayOn");
        // Comparing with a std::string compares the text; two plain pointers would compare
        // addresses.
        if (outcome == std::string("Reward")) The<platform::AdScreen>().Close();  // before its end
        const float left = TimeLeft();
        Frames(40);
        EXPECT_TRUE(IsOffered());
        // The countdown stands still after the failed video until a tap on the curtain lets it
        // run. It then begins anew at 5, so 60 frames later 4 are left, in each round alike.
        EXPECT_EQ(TimeLeft(), left);
        Tap("Curtain");
        Frames(60);
        EXPECT_NEAR(TimeLeft(), 4, 0.05);
    }
    EXPECT_TRUE(Until(&IsAtResult, 5));
    EXPECT_EQ(CountOf("continue_success"), 0);
}

TEST_F(ReviveScreen, WaitingDecliningAndImpatienceEndThePlayOnce) {
    struct Case {
        const char* button;
        int taps;
        double seconds;
    };
    // Each tap on the curtain takes one second off the five: none leaves 5, two leave 3, five
    // leave nothing. Leave ends it at once.
    for (const Case& c : {Case{"Curtain", 0, 5}, Case{"Curtain", 2, 3}, Case{"Curtain", 5, 0}, Case{"Leave", 1, 0}}) {
        SCOPED_TRACE(std::to_string(c.taps) + " taps on " + c.button);
        const auto ends = CountOf("action=result_screen");
        OfferAfter(3);
        ASSERT_TRUE(Until([] { return TimeLeft() < 5; }, 1));
        const double begin = seconds;
        for (int i = 0; i < c.taps; ++i) Tap(c.button);
        ASSERT_TRUE(Until([&] { return CountOf("action=result_screen") > ends; }, 6));
        EXPECT_NEAR(seconds - begin, c.seconds, 0.05);
        ASSERT_TRUE(Until(&IsAtResult, 3));
        EXPECT_EQ(CountOf("user_failed"), ends + 1);
        Frames(2);
    }
    // Four results: 17 coins for the first and 8 for each of the three later ones, 41 together.
    EXPECT_EQ(Coins(), 17 + 3 * 8);  // each result pays, and more for its star when that is new
}

TEST_F(ReviveScreen, ARewardThatNobodyWaitsForChangesNothing) {
    const auto reward = [] { MessageBus::AnnouceHighPriorityMessage({MessageBusType::RewardForContinueGame, {}}); };
    PlayFor(3);
    // Nobody has asked for a revival yet, so this reward must not be kept for the loss that
    // follows.
    reward();
    Miss();
    ASSERT_TRUE(Until(&IsOffered, 3));
    Tap("PlayOn");
    // The player has given up by the time the rewards come, first the one sent here, then the
    // video's own. The wait below covers that second one, or the last check would come too early.
    Screen().OnLeaveClick();  // while the video runs
    reward();
    ASSERT_TRUE(Until([] { return IsAtResult() && CountOf("video Reward") == 1; }, 3));
    Frames(5);
    EXPECT_EQ(CountOf("continue_success"), 0);
}

TEST_F(ReviveScreen, CoinsArePaidOnceAndTheNextTapGoesOn) {
    Do("coins", {"500"});
    for (const bool hasCounter : {true, false}) {
        SCOPED_TRACE(hasCounter);
        Open();
        ASSERT_TRUE(Until(&Ready));
        if (!hasCounter) engine::Destroy(The<GameplayCoinTopWidget>().Owner());
        Core().ReloadTileSet();
        StartByItself();
        ASSERT_TRUE(Until([] { return TheCounter().tile_hit == kBeats / 2; }));
        Miss();
        ASSERT_TRUE(Until(&IsOffered, 3));
        const int before = Coins();
        TapTileTwice();
        // Neither the second tap nor leaving counts after the payment: the price of 68 goes off
        // once, from 500 to 432 and in the second round to 364.
        Screen().OnLeaveClick();
        ASSERT_TRUE(Until(&GoesOn, 2));
        Frames(120);
        EXPECT_EQ(Coins(), before - 68);
        EXPECT_EQ(Revival::Count(), 1);
        // Two seconds on, the play still waits, as a revival by coins starts with the player's hit
        // and not by itself.
        EXPECT_FALSE(IsPlaying());
        The<GamePlayLoseLogic>().GetLowestTile()->Hit(Core().perfectLine->Position());
        ExpectInStep(60);
    }
    EXPECT_EQ(CountOf("revive_type=coin"), 4);  // a click and a revive each
}

TEST_F(ReviveScreen, TheTileAsksForWhatThePlayerHas) {
    Do("feature", {"CurrencyConfig", "{'config': {'ReviveCostType': 'Fixed', 'CoinConfig': {'FixedReviveCost': 70}}}"});
    Do("coins", {"69"});
    OfferAfter(3);
    EXPECT_TRUE(Screen().reviveAdsIcon->Active());
    // These are added to the 69, which makes exactly the price of 70: an equal balance is enough,
    // while one coin less shows the video icon.
    Do("coins", {"1"});
    Screen().reviveTile->UpdateState();
    EXPECT_FALSE(Screen().reviveAdsIcon->Active());
    EXPECT_EQ(The<ReviveWithCoins>().coinText->text, "70");

    Do("revive", {"song-race"});
    Screen().reviveTile->UpdateState();
    TapTileTwice();
    ASSERT_TRUE(Until(&IsPlaying, 2));
    // The reward of the race goes before coins and video: the 70 coins would have been enough, but
    // they stay.
    EXPECT_EQ(Coins(), 70);
    EXPECT_EQ(CountOf("continue_success by=song_race_reward"), 1);
    EXPECT_EQ(CountOf("ad       video"), 0);
}

TEST_F(ReviveScreen, EveryIntroStartsTheCountdownAndTheBubbleStaysOnTheScreen) {
    PlayFor(0);
    for (const auto intro : {ReviveIntroType::IntroV2, ReviveIntroType::IntroV3, ReviveIntroType::IntroV1}) {
        Screen().introType = intro;
        Miss();
        ASSERT_TRUE(Until([] { return IsOffered() && TimeLeft() < 4.9f; }, 2));
        const BubbleChatUI& bubble = The<BubbleChatUI>();
        bubble.bubbleChatRect->SetAnchoredPosition({0, 0});
        const engine::Rect room = bubble.parentRect->WorldArea();
        // The bubble is put a tenth of the width from the right edge, at 9 in a room from 0 to 10,
        // and has to be moved until its right edge meets that of the room.
        bubble.Owner().SetPosition({room.Right() - room.width / 10, room.y, 0});
        bubble.FitWithParentWidth();
        EXPECT_NEAR(bubble.bubbleChatRect->WorldArea().Right(), room.Right(), 0.01);
        Tap("PlayOn");
        ASSERT_TRUE(Until(&IsPlaying, 5));
    }
}

TEST_F(ReviveScreen, TheBubbleKeepsClearOfTheTile) {
    using enum NoteDataType;
    const std::pair<NoteDataType, int> tiles[] = {{Single, 0},   {Single, 1},   {Single, 2},         {Single, 3},
                                                  {Big_Tile, 0}, {Big_Tile, 2}, {All_Lane_Strong, 0}};
    for (const auto& [kind, lane] : tiles) {
        BeginWith(kind, lane);
        ASSERT_TRUE(Until([] { return IsOffered() && TimeLeft() < 4.9f; }, 8));
        const engine::Rect bubble = The<BubbleChatUI>().bubbleChatRect->WorldArea();
        const engine::Rect tile = Screen().reviveTile->Owner().Get<engine::RectBox>()->WorldArea();
        // The bubble may stand on either side, so one difference is the gap and the other is
        // negative. With a tile from 2 to 4 and a bubble from 5 to 8 they are 1 and -6; where the
        // two overlap, both are below zero.
        const float gap = std::max(bubble.x - tile.Right(), tile.x - bubble.Right());
        EXPECT_GT(gap, tile.width / 6) << ToString(kind) << " in lane " << lane;
    }
}

TEST_F(ReviveScreen, ALavaQuestAsksWithItsPopupOrElseWithTheScreen) {
    Do("feature", {"ReviveVisual", "{'enabled': false}"});
    mode = GAME_PLAY_MODE::LAVA_QUEST;
    // No popup is registered for the event yet, so the ordinary screen has to make the offer.
    OfferAfter(3);

    EventService::Instance().RegisterRevivePopup(EventName::LavaQuest);
    LoseAfter(3);
    const auto isAsked = [] { return The<GameplayRevivePopup>().State() == ReviveScreenState::CountDown; };
    // A closed or failed video brings the popup back to its countdown, which the next round waits
    // for; the reward is last because it ends the offer.
    for (const char* outcome : {"Close", "Failure", "Reward"}) {
        ASSERT_TRUE(Until(isAsked, 2)) << outcome;
        EXPECT_FALSE(IsOffered());
        VideosEndWith(outcome);
        Tap("KeepClimbing");
        Tap("KeepClimbing");
    }
    ASSERT_TRUE(Until(&IsPlaying, 3));
    // Six taps in three rounds, but the second of each pair is not counted.
    EXPECT_EQ(CountOf("action=revive"), 3);
    Miss();
    ASSERT_TRUE(Until(isAsked, 2));
    const double begin = seconds;
    ASSERT_TRUE(Until([] { return CountOf("user_failed") > 0; }, 6));
    EXPECT_NEAR(seconds - begin, 5, 0.05);
}

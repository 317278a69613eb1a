// How a play is lost, who takes the loss up, and who may begin anew.
#include "Losing.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/sound/Clip.h"
#include "game/liveops/events/EventService.h"
#include "game/sdk/playback/Session.h"
#include "game/session/bars/ProgessFriendPointInTile.h"
#include "game/session/bars/ProgressScoreInGame.h"
#include "game/session/losing/FreeReviveTile.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/session/losing/chain/GameplayProcess.h"
#include "game/session/losing/package/HeartGroup.h"
#include "game/session/losing/package/ReviveHeart.h"
#include "game/tutorial/SkipTutorial.h"

using namespace game;

TEST_F(Losing, AWrongTapMarksItsLaneForAWhile) {
    PlayFor(3.2);
    Core().isAutoPlay = false;
    const TileBase& due = *The<GamePlayLoseLogic>().GetLowestTile();
    const int lane = (due.lane + 1) % 4;
    // The tap lies almost half a tile beside the middle of the neighbouring lane, yet the mark
    // must stand exactly on the middle: its place comes from the lane and not from the finger.
    Core().Taps().TapBackground({Core().GetXByLane(lane) + Core().tileSizeX * 0.49f, due.Position().y + 1, 0});
    const engine::Entity& mark = The<GamePlayLoseLogic>().spriteLose->Owner();
    EXPECT_FLOAT_EQ(mark.Position().x, Core().GetXByLane(lane));
    ASSERT_TRUE(Until(&IsOffered, 2));
    EXPECT_TRUE(mark.Active());
    EXPECT_NEAR(FieldOffset(), 0, 0.001);
    EXPECT_EQ(CountOf("obstacle_type=wrong_note"), 1);
    EXPECT_EQ(CountOf("revive_type=single"), 1);
    EXPECT_TRUE(Until([&] { return !mark.Active(); }, 2.1));
}

TEST_F(Losing, ARedTileIsLostInSilence) {
    const auto isMissHeard = [](const engine::AudioSource* source) {
        return source->Playing() && source->GetClip()->name.ends_with("miss");
    };
    for (const bool isRed : {true, false}) {
        TileBase& tile = BeginWith(isRed ? NoteDataType::Red_Tile_Single : NoteDataType::Single, 0);
        Core().Taps().OnTileHit_Wrong(tile, tile.Position());
        EXPECT_EQ(std::ranges::any_of(engine::TheWorld().FindAll<engine::AudioSource>(), isMissHeard), !isRed);
        ASSERT_TRUE(Until(&IsOffered, 2));
        EXPECT_EQ(The<GamePlayLoseLogic>().GetLowestTile().Get() == &tile, !isRed);  // nobody goes on at a red one
    }
}

TEST_F(Losing, ATileOverAllLanesIsHiddenUntilThePlayGoesOn) {
    const TileBase& tile = BeginWith(NoteDataType::All_Lane_Strong, 0);
    Miss();
    // Three seconds at 60 frames each. The check stands before the frame, so the first round sees
    // the tile just as the loss left it.
    for (int i = 0; i < 3 * 60; ++i) {
        ASSERT_EQ(tile.sprite->color.a, 0) << "after " << i << " frames";
        Frames();
    }
    Revival::Grant({});
    Frames(60);
    EXPECT_EQ(tile.sprite->color.a, 1);
}

TEST_F(Losing, ScoreAndBannerMakeRoomForEveryOffer) {
    // What one round arranges stays for the next, so the offer that needs nothing arranged comes
    // first and the popup of the event last.
    const std::pair<const char*, void (*)(Losing&)> offers[] = {
        {"PlayOn", [](Losing&) {}},
        {"WatchVideo", [](Losing&) { Do("feature", {"ReviveVisual", "{'config': {'revive_visual': 'Old'}}"}); }},
        {"KeepClimbing", [](Losing& test) {
             EventService::Instance().RegisterRevivePopup(EventName::LavaQuest);
             test.mode = GAME_PLAY_MODE::LAVA_QUEST;
         }}};
    for (const auto& [button, arrange] : offers) {
        SCOPED_TRACE(button);
        arrange(*this);
        LoseAfter(3);
        ProgressScoreInGame& banner = *The<ProgessFriendPointInTile>().bannerFriend;
        banner.Init({}, {}, 100);
        // Two means that banner and score are both seen, 0 that both are gone; a 1 would be one of
        // them without the other.
        const auto seen = [&] { return int{banner.Active()} + int{Sees("Hud/Score/Text")}; };
        EXPECT_EQ(seen(), 2);
        ASSERT_TRUE(Until([&] { return Sees(button) && IsAt(Scenes::GamePlay); }, 3));
        EXPECT_EQ(seen(), 0);
        Frames(30);  // it comes in
        Tap(button);
        ASSERT_TRUE(Until(&IsPlaying, 3));
        EXPECT_EQ(seen(), 2);
    }
}

TEST_F(Losing, WhoMayNotGoOnComesToTheResult) {
    LoseAfter(3);
    // The count is raised between the loss and the offer, where it still decides whether there is
    // one.
    Controller()->session->numContinue = 6;
    ASSERT_TRUE(Until(&IsAtResult, 3));
    ExpectCourse({"able_to_revive=no", "saga_failed"});
}

TEST_F(Losing, BeginnersGoOnForFreeAndNeverStandStill) {
    TheSkipTutorial().isSkipped = false;
    engine::ThePreferences().SetInt("IS_NEW_USER", -1);
    LoseAfter(3);
    // No button is tapped here: the play has to take itself up again, and this revival is not
    // counted among the ordinary ones.
    ASSERT_TRUE(Until(&GoesOn, 5));
    EXPECT_FALSE(IsOffered());
    EXPECT_EQ(Revival::Count(), 0);
    ExpectCourse({"song_fail_tutorial", "song_revive_impression_free"});

    // Where their number is served, that was the first of two.
    Do("config", {"{'revive_tutorial': {'enable': false, 'freeReviveAmount': 2}}"});
    // A hit on the lowest tile sets the revived play going, so that it can be lost again. This
    // loss is the second of two and still free; the one after the next hit leads to the result.
    The<GamePlayLoseLogic>().GetLowestTile()->Hit(Core().perfectLine->Position());
    Miss();
    ASSERT_TRUE(Until(&GoesOn, 5));
    The<GamePlayLoseLogic>().GetLowestTile()->Hit(Core().perfectLine->Position());
    Miss();
    EXPECT_TRUE(Until(&IsAtResult, 3));
}

TEST_F(Losing, TheFreeTileHitsForThePlayerOnce) {
    OfferAfter(3);
    Revival::Grant({});
    FreeReviveTile& tile = The<FreeReviveTile>();
    const TileBase& due = *The<GamePlayLoseLogic>().GetLowestTile();
    tile.Show();
    EXPECT_TRUE(GlobalService::Instance().isBlockOnFreeRevive);
    EXPECT_FLOAT_EQ(tile.Owner().Position().x, due.Position().x);
    // One touch on the free tile does two things: the due tile counts as hit and the play runs.
    // The second Show then has to do nothing and leave no block behind.
    tile.OnPointerDown({});
    EXPECT_TRUE(due.isHit && IsPlaying());
    tile.Show();
    EXPECT_FALSE(tile.Active() || GlobalService::Instance().isBlockOnFreeRevive);
}

TEST_F(Losing, ThePackageCostsOneWholeVideo) {
    Do("config", {"{'revive_package': {'revive_count': 3}}"});
    Do("revive", {"package"});
    // Draws the row as text, # for an active heart and - for another. A value of 1 reads as --#,
    // so the row fills from its end.
    const auto hearts = [] {
        std::string row;
        for (const auto* heart : The<HeartGroup>().Owner().GetAllBelow<ReviveHeart>())
            row += heart->IsActive() ? '#' : '-';
        return row;
    };
    The<HeartGroup>().SetValue(1);
    int asked = 0;
    for (const auto [outcome, row] : {std::pair{"Close", "--#"}, {"NotReady", "--#"}, {"Reward", "###"}}) {
        VideosEndWith(outcome);
        Tap("GetRevives");
        // A second tap while the video runs must not ask for another, or the answers below would
        // rise by two.
        if (AdsV2::Api().showingAds()) Tap("GetRevives");
        Frames(30);
        EXPECT_EQ(Answers(), ++asked) << outcome;
        DismissNotice();
        EXPECT_EQ(hearts(), row);
    }
}

// --- beginning anew

struct Replaying : Losing {
    // Asks for up to two seconds, as the button comes later than the offer itself.
    bool MayReplay() {
        return Until([] { return Screen().buttonReplay->Active(); }, 2);
    }
};

TEST_F(Replaying, ASongLostAtOnceMayBeBegunAnewSoOften) {
    Do("feature", {"Replay", "{'config': {'maximum_replay_per_session': 1}}"});
    AllowInterstitials();
    OfferAfter(0);
    EXPECT_FALSE(Screen().buttonReplay->Active());
    ASSERT_TRUE(MayReplay());
    Tap("Replay");
    // Leaving right after the tap on Replay must not win: the song begins anew instead of ending
    // at the result.
    Screen().OnLeaveClick();
    ASSERT_TRUE(Until(&GoesOn, 5));
    Frames(30);
    ASSERT_TRUE(Ready());
    ExpectCourse({"song_retry_impression", "action=fail_replay", "interstitial"});
    StartByItself();
    // The second loss is just as early, but the one replay of the session is spent.
    Miss();
    ASSERT_TRUE(Until(&IsOffered, 3));
    EXPECT_FALSE(MayReplay());
}

TEST_F(Replaying, NotFarIntoTheSong) {
    OfferAfter(4);
    EXPECT_FALSE(MayReplay());
}
// The feature is installed when the game starts.
struct SegmentedReplaying : Replaying {
    SegmentedReplaying() {
        // The settings go in between the new run and its boot, since a game that has started
        // already would miss them.
        NextRun();
        Do("feature", {"Replay",
                       "{'config': {'segmentation_config': {'is_enabled': true, "
                       "'song_result_no_revive_count': 2, 'song_result_replay_count': 1}}}"});
        Boot();
    }
    void GiveUp() {
        Screen().OnLeaveClick();
        ASSERT_TRUE(Until(&IsAtResult, 3));
        Frames(2);
    }
};

TEST_F(SegmentedReplaying, OnlyThoseWhoDoWithoutVideosAreOffered) {
    // Two results without a revival make the segment, by song_result_no_revive_count, so the third
    // loss is the first with the button.
    for (const bool isOffered : {false, false, true}) {
        OfferAfter(0);
        EXPECT_EQ(MayReplay(), isOffered);
        GiveUp();
    }
    EXPECT_EQ(CountOf("replay_segment_trigger segment=no_revive"), 1);

    OfferAfter(0);
    // One revival by video takes the player out of the segment again, so the next early loss comes
    // without the button.
    Screen().OnButtonReviveAdsClicked();
    ASSERT_TRUE(Until(&IsPlaying, 5));
    Miss();
    ASSERT_TRUE(Until(&IsOffered, 3));
    GiveUp();
    OfferAfter(0);
    EXPECT_FALSE(MayReplay());
    GiveUp();
    // The other way in is a replay from the result, and song_result_replay_count asks for one.
    Tap("Replay");
    EXPECT_EQ(CountOf("replay_segment_trigger segment=replay_result"), 1);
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
    // Higher priorities run first and equal ones in the order given, while the null entry is
    // passed over: a and b at 5, c at -1, then ! at -2, which does not pass on, so d at -3 is not
    // reached.
    GameplayProcessHandler<Names> handler(
        {make(-1, 'c'), make(5, 'a'), nullptr, make(5, 'b'), make(-2, '!'), make(-3, 'd')});
    std::string order;
    handler.Execute(&order);
    // A handler that was disposed runs nothing, or the order would hold the marks twice.
    handler.Dispose();
    handler.Execute(&order);
    EXPECT_EQ(order, "abc!");
}

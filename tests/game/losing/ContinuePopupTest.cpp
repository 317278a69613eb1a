// The continue popup in its variants.
#include "Losing.h"
#include "engine/files/Preferences.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/legacy/MainGameSceneControllerSyncOp3.h"
#include "game/sdk/playback/Session.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/session/losing/LoseDecision.h"
#include "game/session/losing/popup/ContinuePopUpAB_Apr1.h"
#include "game/session/losing/popup/ReviveTile.h"
#include "game/session/losing/popup/SpriteFill.h"
#include "game/session/progress/GameplayProgressBar.h"
#include "game/ui/states/VisualState.h"

using namespace game;

namespace {

// Fixes the popup's look first, so that each test starts from the same variant and switches on
// just what it is about.
struct ContinuePopup : Losing {
    ContinuePopup() { Do("feature", {"ReviveVisual", "{'config': {'revive_visual': 'Old'}}"}); }
    static ContinuePopUpAB_Apr1& Popup() { return The<ContinuePopUpAB_Apr1>(); }
    static bool IsOpen() { return ContinuePopUpAB_Apr1::Shared().isActivePopup && IsAt(Scenes::GamePlay); }
    static int Diamonds() { return PlayerDataService::Instance().GetRuby(); }
    // The number of earlier revives is set after the loss and before the popup opens, as the price
    // depends on it. The function returns void because ASSERT_TRUE can only stand in such a
    // function.
    void OpenAfter(double length, int revivesTaken = 0) {
        LoseAfter(length);
        Controller()->session->numContinue = revivesTaken;
        ASSERT_TRUE(Until(&IsOpen, 3));
    }
};

// Writes down what the popup asks of its scene, so the order of the answers can be compared as one
// text.
struct OlderScene : MainGameSceneControllerSyncOp3 {
    int NumContinue() const override { return 1; }
    void ContinueGame(bool) override { heard += "continue "; }
    void EndGame() override { heard += "end "; }
    std::string heard;
    DESCRIBED(OlderScene)
};

}  // namespace

TEST_F(ContinuePopup, AVideoTakesThePlayBackAfterThoseThatBroughtNothing) {
    OpenAfter(5);
    EXPECT_EQ(Popup().visualState->StateName(), "Tile");
    int asked = 0;
    // The first three outcomes bring nothing and must leave the popup open for another try, which
    // the next round checks first. Only the last one leads back into the play.
    for (const char* outcome : {"Close", "Failure", "NotReady", "Reward"}) {
        ASSERT_TRUE(IsOpen());
        VideosEndWith(outcome);
        Popup().ShowVideoReward();
        if (AdsV2::Api().showingAds()) {  // no answer yet
            // While the ad is up, another request and a close must do nothing, so the number of
            // answers grows by exactly one in each round.
            Popup().ShowVideoReward();
            Popup().OnClose_Click();
        }
        Frames(25);
        EXPECT_EQ(Answers(), ++asked) << outcome;
        DismissNotice();
    }
    ASSERT_TRUE(Until(&IsPlaying, 3));
    EXPECT_EQ(Revival::Count(), 1);
    EXPECT_EQ(TheCounter().cache_ads_continue, 1);
    EXPECT_FALSE(SceneManager::HasPopup() || Controller()->bIsReviveTileShowing);
    ExpectInStep(120);

    Miss();
    ASSERT_TRUE(Until(&IsOpen, 3));
    EXPECT_EQ(Popup().priceText->text, "10");
    // Nothing is tapped this time. The countdown runs out by itself and closes the popup.
    ASSERT_TRUE(Until(&IsAtResult, 6));
    ExpectCourse({"revive_type=ads", "continue_success by=reward_ads count=1", "user_failed", "Continue_Close"});
}

TEST_F(ContinuePopup, DiamondsArePaidOnceByThoseWhoHaveThem) {
    Do("abtest", {"AB_CONTINUE_CIRCLE2", "1"});
    // Brings the purse to exactly 19, one less than the fourth revive costs, so the first tap must
    // not take anything.
    Do("diamonds", {std::to_string(19 - Diamonds())});
    OpenAfter(3, 3);
    Tap("PayDiamonds");
    EXPECT_EQ(Diamonds(), 19);
    Do("diamonds", {"81"});
    Tap("PayDiamonds");
    Popup().ContinueGame();
    for (int i = 0; i < 3; ++i) Popup().BackgroundTap();  // while it goes
    ASSERT_TRUE(Until(&IsPlaying, 3));
    // 19 + 81 = 100, less the price of 20. The second call and the taps during the return must not
    // pay again.
    EXPECT_EQ(Diamonds(), 80);
    EXPECT_EQ(Revival::Count(), 4);
    EXPECT_EQ(CountOf("continue_success by=diamond count=4"), 1);
}

TEST_F(ContinuePopup, EachTapBesideTakesMoreTime) {
    Do("abtest", {"AB_CONTINUE_V2", "0"});
    OpenAfter(3);
    EXPECT_EQ(Popup().visualState->StateName(), "Normal");
    const float left = Popup().countdown->Left();
    Popup().OnKeyBack();
    // The first tap takes 1 second and the next one 2 more, 3 in all. The third then finds too
    // little time left and closes the popup.
    EXPECT_NEAR(Popup().countdown->Left(), left - 1, 0.001);
    Tap("NoThanks");
    EXPECT_NEAR(Popup().countdown->Left(), left - 3, 0.001);
    // The sound gets higher as time runs out, from 1.0 with 5 seconds left to 1.4 at the end. With
    // 2 seconds left it is 1.4 - 0.4 * 2 / 5 = 1.24.
    EXPECT_NEAR(Popup().auEffect->Pitch(), 1.4 - 0.4 * (left - 3) / 5, 0.001);
    Tap("Beside");
    EXPECT_EQ(CountOf("Continue_Close"), 1);
    ASSERT_TRUE(Until(&IsAtResult, 3));

    Do("abtest", {"AB_CONTINUE_NO_THANKS", "0"});
    OpenAfter(3);
    // In this variant time does not close the popup. It outlasts 360 frames, and a single tap on
    // the button ends it.
    Frames(6 * 60);
    ASSERT_TRUE(IsOpen());
    Tap("NoThanks");
    EXPECT_TRUE(Until(&IsAtResult, 3));
}

TEST_F(ContinuePopup, AVideoIsForcedOnlyOnceAndOnlyAtItsOpenings) {
    Do("abtest", {"AB_FORCE_WATCH_RW_CONTINUE", "0", "1,3"});
    // Two openings are on record, so the next is the third, one of the two at which a video is
    // forced. The one after it is the fourth and must pass without.
    engine::ThePreferences().SetInt(ContinuePopUpAB_Apr1::kOpeningsKey, 2);
    VideosEndWith("NotReady");
    OpenAfter(3);
    for (int i = 0; i < 2; ++i) {
        Tap("Beside");
        Frames(3);
    }
    // The first tap goes to the video, which is not ready. The second is an ordinary tap again and
    // takes time.
    EXPECT_LT(Popup().countdown->Left(), 4);
    ASSERT_TRUE(Until(&IsAtResult, 6));
    OpenAfter(3);
    ASSERT_TRUE(Until(&IsAtResult, 6));
    EXPECT_EQ(Answers(), 1);
}

TEST_F(ContinuePopup, TheTileOnTheFieldLeadsBackInItsWays) {
    Do("abtest", {"AB_CONTINUE_TILE", "0"});
    struct Case {
        void (*arrange)();
        const char* told;
        int videos;
    };
    // The cases build on each other in one play. Each stands for one more revive, so the fourth
    // expects count=4, and videos is the total so far: it stays at 2 because the last three ways
    // show none.
    const Case cases[] = {
        {[] {}, "analytics VideoAds_Show_total placement=reborn", 1},
        {[] { Do("revive", {"extra-tile"}); }, "analytics VideoAds_Show_total placement=death_screen", 2},
        {[] { Do("revive", {"song-race"}); }, "revive_type=song_race_reward", 2},
        {[] { Do("abtest", {"AB_NO_AD_FREE_REVIVE_SONG_START", "0", "1,60"}); },
         "continue_success by=reward_ads count=4", 2},
        {[] {}, "freerevivevip_click users=uservip", 2}};
    PlayFor(3);
    int revives = 0;
    for (const Case& c : cases) {
        SCOPED_TRACE(c.told);
        Miss();
        ASSERT_TRUE(Until(&IsOpen, 3));
        ReviveTile& tile = The<ReviveTile>();
        c.arrange();
        Frames(30);
        EXPECT_FLOAT_EQ(tile.Owner().Position().x, The<GamePlayLoseLogic>().GetLowestTile()->Position().x);
        // The tile fills up while the countdown empties: with a quarter of the time left it is
        // three quarters full.
        EXPECT_FLOAT_EQ(tile.progress->fill, 1 - Popup().countdown->Part());
        tile.OnPointerClick({});
        // The second click comes at once and must not count as another revive.
        tile.OnPointerClick({});
        ASSERT_TRUE(Until(&IsPlaying, 3));
        EXPECT_FALSE(tile.Active());
        EXPECT_EQ(Revival::Count(), ++revives);
        EXPECT_EQ(CountOf(c.told), 1);
        EXPECT_EQ(CountOf("ad       video"), c.videos);
    }
}

TEST_F(ContinuePopup, TheTileCoversTheOuterOneOfALongPair) {
    Do("abtest", {"AB_CONTINUE_TILE", "0"});
    struct Case {
        NoteDataType kind;
        int lane, covered;
    };
    using enum NoteDataType;
    // The two of such a pair lie two lanes apart, 1 with 3 and 2 with 0. The revive tile has to
    // cover the one at the edge, whichever of them the note names.
    for (const Case& c : {Case{Dual_Multi, 1, 3}, {Dual_Multi, 2, 0}, {Dual_Single, 1, 1}, {Big_Tile, 1, 0}}) {
        BeginWith(c.kind, c.lane);
        Miss();
        ASSERT_TRUE(Until(&IsOpen, 3));
        EXPECT_FLOAT_EQ(The<ReviveTile>().Owner().Position().x, Core().GetXByLane(c.covered)) << ToString(c.kind);
        Tap("Close");
        ASSERT_TRUE(Until(&IsAtResult, 3));
    }
}

TEST_F(ContinuePopup, TheBarIsBackWhenThePlayGoesOnForFree) {
    Do("config", {"{'revive_ui': {'overlay': true}}"});
    OpenAfter(3);
    EXPECT_FALSE(The<GameplayProgressBar>().Active());
    // The first call returns the action and the second runs it. The bar is checked without a frame
    // in between, so the action itself has to bring it back.
    ContinuePopUpAB_Apr1::OnContinueForVip()();
    EXPECT_TRUE(The<GameplayProgressBar>().Active());
}

TEST_F(ContinuePopup, OneThatCannotBeOpenedEndsThePlay) {
    std::filesystem::create_directories(server + "/scenes");
    // An empty scene takes the popup's place, so it cannot open. The play must then end in the
    // result and not wait for an answer that nobody can give.
    Serve("scenes/ContinuePopupABApr1.json", "{}");
    engine::TheResources().AddRoot(server);
    LoseAfter(3);
    ASSERT_TRUE(Until(&IsAtResult, 3));
    ExpectCourse({"song_revive_impression", "user_failed"});
}

TEST_F(ContinuePopup, AnswersTheOlderSceneToo) {
    OlderScene& scene = engine::Create("Older").Add<OlderScene>();
    // One round for each answer: the video makes the scene go on, closing makes it end.
    for (const char* button : {"WatchVideo", "Close"}) {
        SceneManager::OpenPopup(Scenes::ContinuePopupABApr1, &scene);
        Frames(40);
        EXPECT_EQ(Popup().priceText->text, "10");
        GlobalService::Instance().SetSongToPlay(song, "", GAME_PLAY_MODE::NORMAL, "test");
        Tap(button);
        Frames(60);
    }
    EXPECT_EQ(scene.heard, "continue end ");
}

TEST_F(ContinuePopup, AfterAFullScreenAdItOpensWithoutAnImpression) {
    PlayFor(3);
    LoseDecision& decision = The<LoseDecision>();
    // A reference to the config in use, so the changes below act on the next question. Three
    // seconds have been played: too few for a start at 60, enough for one at 2.
    AdSongFail& ad = ConfigManager::Instance().GameConfigsFrb().ad_song_fail;
    ad = {.enable = true, .interval_start = 60};
    EXPECT_FALSE(decision.IsSongFailAdDue());
    ad.interval_start = 2;
    EXPECT_TRUE(decision.IsSongFailAdDue());
    ad.enable = false;
    EXPECT_FALSE(decision.IsSongFailAdDue());

    decision.OnFullScreenAdCompleted();
    Frames(10);
    EXPECT_FALSE(IsOpen()) << "nothing is lost yet";
    Miss();
    // The same call opens the popup now that a note is missed. It must come within 0.4 seconds and
    // must not be counted as an impression.
    decision.OnFullScreenAdCompleted();
    ASSERT_TRUE(Until(&IsOpen, 0.4));
    EXPECT_EQ(CountOf("song_revive_impression"), 0);
}

TEST_F(ContinuePopup, TheExtraPackageIsDueAfterEnoughFailedSongsWhileItIsAvailable) {
    engine::Preferences& kept = engine::ThePreferences();
    kept.SetInt("song_failed_count", 1);
    EXPECT_FALSE(LoseDecision::IsExtraRevivePackageDue());
    kept.SetInt("song_failed_count", 2);
    // Availability has not been written at this point, so a missing entry counts as available.
    // Once it is off, the two failed songs no longer matter.
    EXPECT_TRUE(LoseDecision::IsExtraRevivePackageDue());
    kept.SetBool("is_extra_revive_package_available", false);
    EXPECT_FALSE(LoseDecision::IsExtraRevivePackageDue());
}

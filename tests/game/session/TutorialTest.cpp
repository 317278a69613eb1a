// What a player is taught in the play scene.
#include "PlayScene.h"
#include "engine/ui/Image.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/assets/offload/OffloadFeaturesManager.h"
#include "game/config/ConfigManager.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/session/course/PlayLoading.h"
#include "game/session/loading/LevelLoader2.h"
#include "game/session/tutorials/GameplayTutorialManager.h"
#include "game/session/tutorials/MusicalizationTut.h"
#include "game/session/tutorials/UITutorialStepTargetBinding.h"
#include "game/session/tutorials/first/TileStartVideo.h"
#include "game/session/tutorials/first/TileTutorial.h"
#include "game/session/tutorials/first/TutorialImprov.h"
#include "game/session/tutorials/first/TutorialInGameManager.h"
#include "game/songlists/suggestions/TutorialSegmentEvents.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/themes/shop/ThemeShop.h"
#include "game/tiles/short/TileShort.h"

using namespace game;

namespace {

// Adds to PlayScene what the lessons need: a player who counts as new, and the name of the page
// being shown. BeNew is called before the scene is opened, so that the setup already sees a new
// player.
struct Tutorial : PlayScene {
    static void BeNew() {
        Do("newplayer");
        engine::ThePreferences().SetInt("IS_NEW_USER", -1);
    }
    // Gives the name of the first active page, or an empty string when none is open. The scene
    // must have been prepared, because the pages belong to its MusicalizationTut.
    static std::string Page() {
        for (const auto& [tutorial, page] : The<MusicalizationTut>().pages) {
            if (page->Active()) return page->name;
        }
        return "";
    }
};

}  // namespace

TEST_F(Tutorial, PagesComeInTurnAndANewThemeAfterThem) {
    Do("feature", {"AdvanceTutorial", "{'enabled': false}"});
    Do("feature", {"NewThemeUnlock", "{'enabled': true}"});
    // The lessons and the theme are put in during loading, at one particular message, so that they
    // are there when the play decides what to show. Other messages are passed over.
    GamePlaySceneController::OnLoadingInfoUpdated() += [](float, const std::string& message, bool) {
        if (message != "Initializing game") return;
        GlobalService::Instance().music_tut_list = std::queue<int>({1, 7, 3});
        ThemeShop::themeSelected() = "XMAS";
    };
    Prepare();
    // The queue 1, 7, 3 must appear as these three pages in this order. After 50 frames closing is
    // still refused, and after 15 more the button works. The request for the theme must wait until
    // the last page is gone.
    for (const char* page : {"Slide", "SpamVariant", "Big"}) {
        Frames(50);
        The<MusicalizationTut>().OnCloseClick();  // too soon
        EXPECT_EQ(Page(), page);
        EXPECT_EQ(CountOf("ThemeUnlockRequestSignal"), 0);
        Frames(15);
        Press("GotIt");
    }
    Frames(2);
    EXPECT_EQ(Page(), "");
    EXPECT_EQ(CountOf("ThemeUnlockRequestSignal"), 1);
    const engine::Preferences& kept = engine::ThePreferences();
    // In music_tut, 5 is 1 + 4, the first and the third bit, for lessons 1 and 3. Lesson 7 is kept
    // under a key of its own, and lesson 8, which was not shown, stays 0.
    EXPECT_EQ(std::tuple(kept.Int("music_tut"), kept.Int("music_tut_7"), kept.Int("music_tut_8")), std::tuple(5, 1, 0));
}

TEST_F(Tutorial, EachNewKindOfTileIsForgivenOnce) {
    using enum NoteDataType;
    using enum MusicTut;
    Prepare();
    auto& tile = engine::Create("Missed").Add<TileShort>();
    tile.noteData = std::make_shared<NoteData>();
    // A manager made for this test alone, so that what it has already forgiven starts out empty
    // and only the three lessons given below are known to it.
    GameplayTutorialManager lessons;
    lessons.InitializeTutorials({WavyTile_Tutorial, FlickTile_Tutorial, BigTile_Tutorial});
    // The second Wavy is refused because the first used up its lesson. Both kinds of flick share
    // one lesson, so Single_Flick is refused after Dual_Single_Flick. Big_Tile is refused at its
    // first miss though its lesson is registered, and Slide has none here.
    const std::vector<std::pair<NoteDataType, bool>> misses{
        {Wavy, true},          {Wavy, false},     {Dual_Single_Flick, true},
        {Single_Flick, false}, {Big_Tile, false}, {Slide, false}};
    for (const auto& [kind, isForgiven] : misses) {
        // The same tile is missed each time and only its kind changes, so the answer depends on
        // the kind and on what was forgiven before.
        tile.noteData->type = kind;
        const auto [answer, lesson] = lessons.CheckShowTutorial(&tile);
        EXPECT_EQ(answer, isForgiven) << static_cast<int>(kind);
        if (answer) lessons.ShowTutorial(lesson, {});
    }
    EXPECT_EQ(CountOf("revive_type=wavy_note_tutorial"), 1);
    EXPECT_EQ(CountOf("revive_type=flick_note_tutorial"), 1);
}

TEST_F(Tutorial, EveryHintLeavesAWayToStart) {
    struct Case {
        int hint, video;
        bool isVideoTile, showsFilm;
    };
    BeNew();
    // Only hint 1 brings a video tile, and of its two videos only 2 shows the film. The others
    // must still leave a start tile that can be clicked.
    for (const Case& c : {Case{1, 2, true, true}, {1, 3, true, false}, {2, 0, false, false}, {7, 0, false, false}}) {
        // Names the failing case by one number: hint 1 with video 2 reads as 12, and hint 7
        // without a video as 70.
        SCOPED_TRACE(c.hint * 10 + c.video);
        Do("feature",
           {"OnboardingHint", "{'enabled': true, 'config': {'OnboardingHintType': " + std::to_string(c.hint) +
                                  ", 'VideoType': " + std::to_string(c.video) + "}}"});
        // The features are fetched again after each change, before Prepare, so that a round does
        // not run with the settings of the one before.
        Singleton::OffloadFeaturesManager().FetchFeaturesEnableStatus();
        Prepare();
        EXPECT_EQ(dynamic_cast<TileStartVideo*>(Controller()->startTile.Get()) != nullptr, c.isVideoTile);
        // The film comes with a delay. It must be missing right after the setup and, in the first
        // case, be there 70 frames later.
        EXPECT_FALSE(Sees("Film"));
        Frames(70);
        EXPECT_EQ(Sees("Film"), c.showsFilm);
        // With the film open, its own Start button is the way in. Otherwise the start tile takes
        // the click.
        if (c.showsFilm) Press("Start");
        else Controller()->startTile->OnPointerClick({});
        EXPECT_TRUE(Core().isPlaying);
    }
}

TEST_F(Tutorial, ANewPlayersFirstSongIsFollowedToItsEnd) {
    BeNew();
    // Twenty seconds are long enough to pass the mark of FN_Song_15s. The count of FN_Song_ below
    // makes sure that no other mark is told.
    Serve("tune.ogg", Silence(20));
    int completed = 0;
    TutorialSegmentEvents::OnTutorialSongCompleted() += [&] { ++completed; };
    Prepare();
    StartByItself();
    ASSERT_TRUE(ComesTo(Scenes::ResultUI));
    // The tutorial has to be closed with its own reason before the results are told, and the start
    // must come before all of these.
    ExpectCourse({"FN Tutorial Start", "FN_Song_15s", "end_reason=end_tutorial", "FN Song End Tutorial",
                  "FN Song End All From=Tutorial", "song_result", "me_result"});
    EXPECT_EQ(CountOf("FN_Song_"), 1);
    EXPECT_EQ(completed, 1);
}

TEST_F(Tutorial, ARestartDoesNotCompleteIt) {
    BeNew();
    // A handler that fails the test as soon as it is called, since giving up the first song must
    // not count as completing it.
    TutorialSegmentEvents::OnTutorialSongCompleted() += [] { ADD_FAILURE(); };
    Prepare();
    AllowInterstitials();
    Controller()->Restart();
    // For a new player the restart leads to the result screen, after the advertisement, with
    // user_failed as its reason. The wish to play again is kept in isRestartSession.
    ASSERT_TRUE(ComesTo(Scenes::ResultUI));
    ExpectCourse({"interstitial", "end_reason=user_failed"});
    EXPECT_TRUE(GlobalService::Instance().isRestartSession);
}

TEST_F(Tutorial, HintsAtAMissGoWhenTheSongGoesOn) {
    Prepare();
    engine::Entity& hand = engine::Create("Hand");
    // A hint made by the test takes the place of the scene's own. It is active from the start, so
    // finding it inactive after Resume shows that going on hides it.
    The<TutorialImprov>().hints = {hand};
    StartByItself();
    Core().Pause();
    Core().Resume();
    EXPECT_FALSE(hand.Active());
    EXPECT_EQ(AnalyticsHelper::GetAccumulatedCount("free_revive_tutorial_close"), 2);
}

TEST_F(Tutorial, WithPhasesItsOwnSongIsWaitedForAndLeavesThePlayedOneAlone) {
    BeNew();
    Do("config", {"{'TutorialFlow': {'phases': true}}"});
    // A copy, because its id and address are changed below and the song being played must keep its
    // own.
    auto own = std::make_shared<ConfigSongDataItem>(*song);
    own->id = -1;
    own->urlNoteData = "https://songs.test/lesson.mid";
    // The first answer cannot be parsed. The play must then stay unready and offer a retry,
    // although the song to be played is in order.
    Serve("lesson.mid", "no chart");
    auto table = ConfigManager::Instance().configTutorialSongData = std::make_shared<ConfigSongData>();
    table->records = {own};
    table->OnDataLoaded();
    Open();
    // 42 is a mark. If the lesson's chart, which is parsed in the retry, wrote its own lessons
    // over those of the played song, the mark would be lost.
    The<LevelLoader2>().OnMidiParsed += [] { GlobalService::Instance().music_tut = 42; };
    ASSERT_TRUE(Until(&CanRetry));
    EXPECT_FALSE(Ready());

    // The good chart replaces the bad one before Retry, so the second attempt gets it. Readiness
    // must still be announced only once.
    Serve("lesson.mid", Chart());
    Retry();
    ASSERT_TRUE(Until(&Ready));
    EXPECT_EQ(Core().noteDatasTutorial().size(), std::size_t{kBeats});
    EXPECT_TRUE(The<PlayLoading>().clipTut);
    EXPECT_EQ(GlobalService::Instance().music_tut, 42);
    EXPECT_EQ(CountOf("GameplayReadySignal"), 1);
}

TEST_F(Tutorial, PracticeGoesOnUntilATapIsPerfect) {
    Prepare();
    Do("practice");
    TileTutorial& tile = The<TileTutorial>();
    // Measures from the perfect line up to half a tile above the tile's position. It shrinks as
    // the tile comes down, so waiting for a smaller value means tapping later.
    const auto above = [&] {
        return tile.Owner().Position().y + Core().tileSizeY / 2 - Core().perfectLine->Position().y;
    };
    // Taps at under 6, 2.3 and 0.3 above the line must give Far, Close and Perfect. After the
    // first two the tile has to come back unhit, which the next wait looks for, and the play goes
    // on only after the third.
    for (const auto& [distance, hint] : {std::pair{6.0f, "Far"}, {2.3f, "Close"}, {0.3f, "Perfect"}}) {
        ASSERT_TRUE(Until([&] { return tile.Active() && !tile.isHit && above() < distance; }));
        EXPECT_FALSE(Core().isPlaying);
        tile.OnPointerDown({});
        Frames(30);
        EXPECT_TRUE(The<TutorialInGameManager>().tileHuman->Owner().Parent()->Find(hint)->Active()) << hint;
    }
    EXPECT_TRUE(Until([] { return Core().isPlaying; }, 2));
    EXPECT_FALSE(tile.Active());
}

TEST_F(Tutorial, AStepFindsItsTargetWhileThatIsEnabled) {
    SignalBus bus;
    bus.DeclareSignal<AddTutorialStepTargetBindingSignal>();
    auto& target = engine::Create("Target").Add<UITutorialStepTargetBinding>();
    // The step is named and the signal declared before Construct, which hands the bus to the
    // target.
    target.Config.stepID = "coins";
    target.Construct(bus);
    const auto isFound = [&](const char* step) {
        bool found = false;
        // The signal carries a question and a callback. Only a target with this step answers, and
        // comparing addresses makes sure that it is this very one. When nobody answers, found
        // stays false.
        bus.Fire(AddTutorialStepTargetBindingSignal{step, [&](auto& binding) { found = &binding == &target; }});
        return found;
    };
    EXPECT_TRUE(isFound("coins"));
    EXPECT_FALSE(isFound("shop"));
    target.SetEnabled(false);
    EXPECT_FALSE(isFound("coins"));
    engine::Destroy(target.Owner());
}

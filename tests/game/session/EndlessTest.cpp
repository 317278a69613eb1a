// The question for another round, in each of its forms.
#include "PlayScene.h"
#include "engine/draw/Camera.h"
#include "game/session/endless/SpeedModeUI.h"
#include "game/session/endless/UIEndLessModePopup.h"
#include "game/session/progress/GameplayProgressBar.h"
#include "game/songs/unlock/SongUtilities.h"

using namespace game;

namespace {

struct Endless : PlayScene {
    // The two switches choose the form. With both on, Difficulties wins over Speed; with both off,
    // Plain is shown.
    static void Offer(bool difficulties, bool speed) {
        Do("feature", {"MultiDifficultyConfig", difficulties ? "{'enabled': true}" : "{'enabled': false}"});
        Do("feature", {"EndlessMode", speed ? "{'enabled': true}" : "{'enabled': false}"});
    }
    // Shows the question at once, without playing a round.
    void Ask() {
        // Each callback appends its word, so an answer given twice, or followed by another, shows
        // up in the text.
        answers.clear();
        The<UIEndLessModePopup>().Show({[this] { answers += "play"; }, [this] { answers += "cancel"; },
                                        [this] { answers += "time"; },
                                        [this](const SongPtr&) { answers += "harder"; }});
    }
    void PlayARound() {
        Prepare();
        StartByItself();
        ASSERT_TRUE(Until([] { return Controller()->IsEndLessPopupShowing; }, 30));
        Frames(30);
    }
    // Call it before Prepare. The copy has the next id, 7008 in the events checked below, and is
    // linked both ways: it knows its parent, and the parent lists it among its SubSongs.
    SongPtr AddHarder() {
        auto harder = std::make_shared<ConfigSongDataItem>(*song);
        harder->id += 1;
        harder->difficulty = "Hard";
        harder->songDifficulty = SongDifficulty::Hard;
        harder->levelUnlock = -1;
        harder->ParentSong = song;
        song->songDifficulty = SongDifficulty::Normal;
        song->SubSongs = std::make_shared<SongList>(SongList{harder});
        return harder;
    }
    std::string answers;
};

}  // namespace

TEST_F(Endless, EachFormRunsOutInItsTimeAndSoonerWithTaps) {
    struct Form {
        const char* name;
        bool difficulties, speed;
        double seconds;  // until it is out of time by itself
        int taps;        // that end it at once
    };
    Prepare();
    for (const Form& form : {Form{"Difficulties", true, true, 6.62, 4}, Form{"Speed", false, true, 7.5, 4},
                             Form{"Plain", false, false, 3.62, 4}}) {
        SCOPED_TRACE(form.name);
        Offer(form.difficulties, form.speed);
        Ask();
        EXPECT_EQ(engine::TheWorld().FindAll<IUIEndlessMode>().at(0)->Owner().name, form.name);
        const double begin = seconds;
        // Nothing is pressed here, so the first answer to come is the one for running out of time.
        // A second runs for 60 frames, which makes the tolerance of 0.06 less than four frames.
        ASSERT_TRUE(Until([&] { return !answers.empty(); }));
        EXPECT_NEAR(seconds - begin, form.seconds, 0.06);
        EXPECT_FALSE(Sees("Outro"));

        Frames(301);
        Ask();
        for (int i = 0; i < form.taps; ++i) {
            // Checked before each tap: the first three must leave the question open, and only the
            // fourth ends it.
            EXPECT_EQ(answers, "");
            Press("Skip");
        }
        // Long enough for a second report to arrive, which would turn the text into "timetime".
        Frames(120);
        EXPECT_EQ(answers, "time");
    }
}

TEST_F(Endless, OnlyTheFirstAnswerCounts) {
    AddHarder();
    Prepare();
    for (const auto& [first, second, answer] :
         {std::tuple{"Hard", "Again", "harder"}, {"Again", "Hard", "play"}, {"No", "Again", "cancel"}}) {
        Ask();
        // 393 frames are 6.55 s, and this form gives up after 6.62 s. The 240 frames after the
        // press therefore run past that moment, and "time" must not be added to the answer.
        Frames(6 * 60 + 33);  // a moment before the time is up
        Press(first);
        // The other button may be gone after the first press, so it is pressed only if it can
        // still be seen.
        if (Sees(second)) Press(second);
        Frames(240);
        EXPECT_EQ(answers, answer);
    }
}

TEST_F(Endless, TheOutroLeavesTheTilesToTheFingers) {
    Offer(false, true);
    PlayARound();
    Press("Again");
    EXPECT_EQ(Core().currentLoop, 1);
    EXPECT_TRUE(Sees("Outro"));
    // Has to happen before the new round reaches its first tile, or the automatic play would hit
    // it instead of the finger.
    Core().isAutoPlay = false;
    ASSERT_TRUE(Until([] { return Core().elapsedTime >= 0; }));
    // Aims half a tile's height above the tile's own position, then goes through the camera, as
    // touches are reported in screen coordinates.
    const engine::Vec3 tile = Core().activeTiles.front()->Position() + engine::Vec3(0, Core().tileSizeY / 2, 0);
    engine::TheInput().ReportDown({engine::FingerSource::Is::Script, 1}, engine::Vec2(Core().cam->WorldToScreen(tile)));
    Frames();
    // Another round of the same song keeps the counts: kBeats from the round played automatically,
    // and one for this touch.
    EXPECT_EQ(TheCounter().perfect, kBeats + 1);
    EXPECT_EQ(CountOf("GameplayEndlessStart"), 1);
}

TEST_F(Endless, ThreeStarsOpenTheHarderVersionAndItCanFollowAtOnce) {
    const SongPtr harder = AddHarder();
    PlayARound();
    EXPECT_EQ(CountOf("multi_diff_song_unlock play_easiest_diff=7008"), 1);
    EXPECT_TRUE(SongUtilities::IsSongUnlock(*harder)) << "it needs no video of its own";
    EXPECT_EQ(PlayerDataService::Instance().GetSongData(song.get())->star, 3);
    Press("Hard");
    // The play goes straight on to the harder song without passing through the result screen.
    ASSERT_TRUE(Until([&] { return Ready() && Controller()->songItem == harder; }));
    ExpectCourse({"option=hard_multi_diff", "enter_endless=multi_diff", "song_click song_id=7008", "GameplayReady"});
    EXPECT_EQ(GlobalService::Instance().CurrentSongPlayType, "endless");
    // Unlike another round of the same song, the harder version is a play of its own, so the score
    // starts again from 0.
    EXPECT_EQ(TheCounter().score, 0);
}

TEST_F(Endless, AnAdvertisementComesFirstButNotTwiceInARow) {
    AllowInterstitials();
    Do("config", {"{'fs_commercial_break_new_ui': 1, 'ad_song_fail': {'enable': true, 'interval_end': 3600}}"});
    PlayARound();
    ExpectCourse({"fs_progression_endless", "interstitial Close", "song_endless_mode_impression"});
    EXPECT_TRUE(engine::TheWorld().FindAny<GameplayProgressBar>());
    Press("No");
    ASSERT_TRUE(ComesTo(Scenes::ResultUI));
    EXPECT_TRUE(TheCounter().user_not_play_endless);
    PlayARound();
    // Still one after two plays, so the second question came up without an advertisement before
    // it.
    EXPECT_EQ(CountOf("interstitial Close"), 1);
}

TEST_F(Endless, WithoutItsFeatureASongIsPlayedOnce) {
    Do("feature", {"PostGameplayMode", "{'enabled': false}"});
    Prepare();
    StartByItself();
    ASSERT_TRUE(ComesTo(Scenes::ResultUI));
    EXPECT_EQ(CountOf("song_endless_mode"), 0);
}

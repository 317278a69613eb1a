// Whole plays of Vellotap: by a perfect player, a late one, and one who errs.
#include <gtest/gtest.h>

#include "VellotapPlay.h"

#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/vellotap/audio/MusicPlayer.h"
#include "game/safemode/vellotap/audio/PooledAudioSource.h"
#include "game/safemode/vellotap/audio/SFXNameConfig.h"
#include "game/safemode/vellotap/data/GlobalConfig.h"
#include "game/safemode/vellotap/data/SongListManager.h"
#include "game/safemode/vellotap/lesson/HandTutorial.h"
#include "game/safemode/vellotap/lesson/TutorialController.h"
#include "game/safemode/vellotap/menu/PopupResult.h"
#include "game/safemode/vellotap/menu/PopupRevive.h"
#include "game/safemode/vellotap/menu/TapRevive.h"
#include "game/safemode/vellotap/notes/LongNote.h"
#include "game/safemode/vellotap/notes/NoteManager.h"
#include "game/safemode/vellotap/notes/SingleNote.h"
#include "game/safemode/vellotap/play/PlayerHealthView.h"
#include "game/safemode/vellotap/touch/TapInputHandler.h"

using namespace game::vellotap;
using Lane = NoteLane;
using Type = NoteType;

namespace {

// Can be asked only while a play with its UI is open, as nothing is checked on the way. Once the
// result scene has taken over, the score is read from GlobalConfig instead.
const ScoreModel& Score() { return *VellotapPlay::Play()->UI().GetScoreModel(); }

// A play of a few notes, in the song that is always there.
struct Notes : VellotapPlay {
    // Does by hand what opening a song would do. The services are copied in first, since the
    // managers used below are theirs. The song, the notes and the music have to be in place before
    // the scene is loaded, and the constructor returns only when the play is running.
    explicit Notes(std::vector<NoteData> notes, float speed = 4) {
        engine::Copy(*engine::TheAssets().Load<engine::Template>("templates/vellotap/Services"));
        ThePlayer().IsDoneTutorial = true;
        const auto song = std::make_shared<SongData>();
        song->Speed = speed;
        SongListManager::songDataCurrent() = song;
        auto& list = NoteManager::Instance().GetNotes();
        for (NoteData& note : notes) {
            // The id is the place in the list, counted from 0. Tests use it to tell the notes
            // apart.
            note.id = static_cast<int>(list.size());
            list.push_back(std::make_shared<NoteData>(note));
        }
        MusicPlayer::Instance().PlayTutorialMusic();
        SceneLoader::LoadScene(SafeModeSceneName::SafeMode_Vellotap_Gameplay, StateLoading::Loading);
        EXPECT_TRUE(Until([] { return Play() && Play()->IsPlaying(); }));
    }
    // Lets the time pass without touching anything, unlike PlayTo, so notes go by unless the test
    // puts a thumb down. It stops at the first frame at or after the given time, or earlier if the
    // play ends or pauses.
    void RunTo(float time) {
        while (Time() < time && Play() && Play()->IsPlaying()) host.Step();
    }
};

NoteData Single(float time, Lane lane = Lane::Left) { return {.lane = lane, .time = time, .velocity = 1}; }
// No lane is given, so it is the default one of NoteData; the tests catch it with the left thumb.
NoteData Long(float time, float duration) {
    return {.type = Type::Long, .duration = duration, .time = time, .velocity = 1};
}

}  // namespace

TEST(VellotapPlay, TouchesAtEveryNotesTimeArePerfect) {
    VellotapPlay game;
    ASSERT_TRUE(game.Open("ode-to-joy"));
    game.PlayTo(200);
    ASSERT_TRUE(game.Until([] { return VellotapPlay::IsOpen(SafeModeSceneName::SafeMode_Vellotap_Result); }));
    const ScoreModel& score = *GlobalConfig::Instance().scoreModel;
    EXPECT_EQ(score.MissCount + score.GreatCount + score.GoodCount, 0);
    EXPECT_TRUE(GlobalConfig::Instance().isWin);
    const int n = score.PerfectCount;
    // More than 150 notes make sure that the third step of the combo is reached, on which the
    // formula below relies.
    EXPECT_GT(n, 150);
    EXPECT_EQ(score.ComboMax, n);
    // The first 20 notes count 100 each, the next 30 count double and the rest triple. For 151
    // notes that is 100 * (20 + 60 + 303) = 38300.
    EXPECT_EQ(score.Score, 100 * (20 + 2 * 30 + 3 * (n - 50)));  // steps at 20 and 50
    EXPECT_TRUE(ThePlayer().HasPlayed("ode-to-joy"));
}

TEST(VellotapPlay, ContinueGoesRoundOnceAllSongsWerePlayed) {
    VellotapPlay game;
    ASSERT_TRUE(game.Open("ode-to-joy"));
    const SongListManager::Songs songs = SongListManager::SongList().value();
    ThePlayer().IsDoneTutorial = true;
    // With every song marked as played there is no new one left to choose, so Continue can only
    // take the next in the list.
    for (const SongRef& song : songs) ThePlayer().listSongPlayed.push_back(song->Id);
    // Starting from the last but one, three rounds lead to the last song, then round to the first
    // and on to the second. Each round goes on from the song that the one before has left as the
    // current one.
    SongListManager::songDataCurrent() = songs[songs.size() - 2];
    for (const SongRef& next : {songs.back(), songs[0], songs[1]}) {
        SceneLoader::LoadScene(SafeModeSceneName::SafeMode_Vellotap_Result, StateLoading::Loading);
        ASSERT_TRUE(game.Until([] { return PopupResult::instance() != nullptr; }));
        game.host.Step();
        PopupResult::instance()->OnClickContinue();
        ASSERT_TRUE(game.Until([] { return VellotapPlay::Play() != nullptr; }));
        EXPECT_EQ(SongListManager::songDataCurrent()->Id, next->Id);
    }
}

TEST(VellotapPlay, LateTouchesAreGreatAndGood) {
    // A tenth of a second late is great and gives 80, 0.18 is good and gives 50. Three notes are
    // too few for the combo to multiply anything, so the scores are plainly 240 and 150.
    for (const auto& [late, great, good] : {std::tuple{0.1f, 3, 0}, {0.18f, 0, 3}}) {
        Notes game({Single(3), Single(4, Lane::Right), Single(5)});
        game.PlayTo(6, late);
        EXPECT_EQ(Score().GreatCount, great) << late;
        EXPECT_EQ(Score().GoodCount, good) << late;
        EXPECT_EQ(Score().Score, 3 * (great ? 80 : 50));
    }
}

TEST(VellotapPlay, ACaterpillarDrainsWhileItIsHeld) {
    const auto isHeard = [] { return engine::TheJournal().Has("haptic"); };
    // To its end; let go early; while the other thumb taps.
    for (const float held : {2.2f, 0.5f}) {
        Notes game({Long(3, 2), Single(3.8f, Lane::Right), Single(4.4f, Lane::Right)});
        // A note reaches the tap line about 0.1 after its time, so a touch at 3.08 for a note at 3
        // is close enough to be perfect. The other tests use the same 0.08.
        game.RunTo(3.08f);
        game.Down(Lane::Left);
        for (const float tap : {3.88f, 4.48f}) {
            // Let go at 3.6, the caterpillar ends before either tap is due, so both notes on the
            // right are missed. Held until 5.3, there is time for both.
            if (tap > 3.1f + held) break;
            game.RunTo(tap);
            game.Down(Lane::Right);
            game.RunTo(tap + 0.06f);
            game.Up(Lane::Right);
        }
        game.RunTo(3.1f + held);
        EXPECT_TRUE(isHeard());
        auto* note = engine::TheWorld().FindAny<LongNote>();
        // The early release leaves it in the world at this moment; only the full hold has used it
        // up.
        EXPECT_EQ(note == nullptr, held > 2) << "a drained one is gone";
        game.Up(Lane::Left);
        game.RunTo(8);
        EXPECT_EQ(Score().MissCount, held > 2 ? 0 : 2);  // it was judged when it was caught
    }
}

TEST(VellotapPlay, TwoFingersDrainItTwiceAsFast) {
    Notes game({Long(3, 2)});
    game.RunTo(3.08f);
    game.Down(Lane::Left);
    // The second finger lands on the left half too, beside the thumb.
    engine::TheInput().ReportDown({engine::FingerSource::Is::Script, 7}, {200, 900});
    // With one finger it would last until about 5.1. Two need about one second instead of two, so
    // it must be gone by now.
    game.RunTo(4.3f);
    EXPECT_FALSE(engine::TheWorld().FindAny<LongNote>());
}

// Another thumb that came to a caterpillar meanwhile holds it on. A palm that was there before does not, nor does it
// end anything when it lifts.
TEST(VellotapPlay, WhoLiftsLastEndsACaterpillar) {
    // The left part's object is on just while the caterpillar is held. A note that has already
    // gone counts as not held.
    const auto isHeld = [] {
        const auto* note = engine::TheWorld().FindAny<LongNote>();
        return note && note->_dictPart.at(Lane::Left)->Owner().OwnActive();
    };
    const engine::FingerSource palm{engine::FingerSource::Is::Script, 7}, other{engine::FingerSource::Is::Script, 8};
    Notes game({Long(3, 4), Single(8)});
    // The palm lies there before the note arrives, so it is not what catches it.
    engine::TheInput().ReportDown(palm, {15, 900});
    game.RunTo(3.08f);
    game.Down(Lane::Left);
    game.RunTo(3.5f);
    engine::TheInput().ReportUp(palm);
    game.RunTo(3.8f);
    EXPECT_TRUE(isHeld());
    engine::TheInput().ReportDown(other, {200, 900});
    game.RunTo(4);
    game.Up(Lane::Left);
    game.RunTo(4.2f);
    EXPECT_TRUE(isHeld());
    engine::TheInput().ReportUp(other);
    game.RunTo(4.4f);
    EXPECT_FALSE(isHeld());
    // The palm comes down again and stays. The thumb's tap for the last note has to count all the
    // same, which makes two perfects with the caterpillar.
    engine::TheInput().ReportDown(palm, {15, 900});
    game.RunTo(8.08f);
    game.Down(Lane::Left);
    game.RunTo(8.5f);
    EXPECT_EQ(Score().PerfectCount, 2);
}

TEST(VellotapPlay, NothingHumsOnAfterLeavingAHeldCaterpillar) {
    Notes game({Long(3, 4)});
    // Looks through all the pooled sources, since any of them may have been given the sound of the
    // hold.
    const auto isHumming = [] {
        return std::ranges::any_of(engine::TheWorld().FindAll<PooledAudioSource>(), [](const PooledAudioSource* one) {
            return one->IsPlaying() && one->CurrentClipName == SFXNameConfig::Default::HOLD_LONG_NOTE;
        });
    };
    game.RunTo(3.08f);
    game.Down(Lane::Left);
    game.RunTo(4);
    EXPECT_TRUE(isHumming());
    // The thumb is still down and is never lifted, so no release can end the sound; leaving the
    // play has to do it.
    VellotapPlay::Play()->BackHome();
    ASSERT_TRUE(game.Until([] { return !VellotapPlay::Play(); }));
    EXPECT_FALSE(isHumming());
}

// It has left its side as if it had been lifted there.
TEST(VellotapPlay, AFingerThatSlidesOverTheMiddleTakesNoLaterTapAway) {
    Notes game({Single(3), Single(4)});
    const engine::FingerSource thumb{engine::FingerSource::Is::Script, 7};
    game.RunTo(3.08f);
    engine::TheInput().ReportDown(thumb, {270, 900});
    game.RunTo(3.3f);
    // From the left half to the right one. The finger is lifted there, so the left side never sees
    // it go up.
    engine::TheInput().ReportMove(thumb, {810, 900});
    game.RunTo(3.5f);
    engine::TheInput().ReportUp(thumb);
    game.RunTo(4.08f);
    // Were the left side still taken as touched, this would be no new touch and the second note
    // would be missed.
    game.Down(Lane::Left);
    game.RunTo(5);
    EXPECT_EQ(Score().PerfectCount, 2);
}

TEST(VellotapPlay, ACocoonWantsToBeHammeredToItsEnd) {
    // Taps come every 0.15 seconds and last 0.06. Going on to 5.2 covers the whole two seconds;
    // stopping at 3.6 leaves four taps, at 3.08, 3.23, 3.38 and 3.53.
    for (const float until : {5.2f, 3.6f}) {
        Notes game({{.type = Type::Rapid, .duration = 2, .time = 3, .velocity = 100}});
        for (float at = 3.08f; at < until; at += 0.15f) {
            game.RunTo(at);
            game.Down(Lane::Right);
            game.RunTo(at + 0.06f);
            game.Up(Lane::Right);
        }
        game.RunTo(8);
        // Catching it is judged at once and stays perfect in both cases. Giving up adds a miss and
        // takes nothing back.
        EXPECT_EQ(Score().PerfectCount, 1);
        EXPECT_EQ(Score().MissCount, until > 5 ? 0 : 1);
    }
}

TEST(VellotapPlay, TheHandsGoWithAMissedCocoon) {
    Notes game({{.type = Type::Rapid, .duration = 1, .time = 3, .velocity = 100}});
    // The hands belong to the lesson but are shown in a normal play too. Nobody taps here, so it
    // is the miss that has to take them away.
    const auto isShown = [] { return VellotapPlay::Play()->Lesson()->handLeft->_trfHand->OwnActive(); };
    game.RunTo(3.1f);
    EXPECT_TRUE(isShown());
    game.RunTo(5);
    EXPECT_EQ(Score().MissCount, 1);
    EXPECT_FALSE(isShown());
}

TEST(VellotapPlay, HalfATwinIsHitAndMissed) {
    Notes game({{.type = Type::Double, .time = 3, .velocity = 10}, {.type = Type::Double, .time = 5, .velocity = 10}});
    game.RunTo(3.08f);
    game.Down(Lane::Left);
    game.RunTo(3.2f);
    game.Up(Lane::Left);
    game.RunTo(5.08f);
    game.Down(Lane::Left);
    game.Down(Lane::Right);
    game.RunTo(8);
    // Each half is judged by itself: one perfect and one miss for the first twin, two perfects for
    // the second.
    EXPECT_EQ(Score().PerfectCount, 3);
    EXPECT_EQ(Score().MissCount, 1);
}

TEST(VellotapPlay, HeartsMendAndCostNothing) {
    NoteData heart = Single(5), lost = Single(6, Lane::Right);
    // The velocity alone makes a heart of a single note.
    heart.velocity = lost.velocity = kHeartVelocity;
    Notes game({Single(3), Single(3.5f, Lane::Right), heart, lost});
    game.RunTo(4.9f);
    const auto hearts = [] {
        int count = 0;
        for (const auto& one : VellotapPlay::Play()->_playerHealthView->_listHeart) count += one->OwnActive();
        return count;
    };
    // The first two notes went by untouched and took two of the three hearts.
    EXPECT_EQ(hearts(), 1);
    game.RunTo(5.08f);
    game.Down(Lane::Left);
    game.RunTo(9);
    // The heart that was caught fills them up again. The one that was missed takes none and is not
    // counted as a miss either, so the misses stay at two.
    EXPECT_EQ(hearts(), 3);
    EXPECT_EQ(Score().MissCount, 2);
}

// Three revives; the fourth death is the end. A finger that was down when a popup came takes no later tap away.
TEST(VellotapPlay, ThreeRevivesAreFree) {
    std::vector<NoteData> notes;
    // Half a second apart and by turns right and left, enough of them for four deaths and the hits
    // in between.
    for (int i = 0; i < 40; ++i)
        notes.push_back(Single(3 + 0.5f * static_cast<float>(i), i % 2 ? Lane::Left : Lane::Right));
    Notes game(notes);
    const auto tap = [&](engine::Vec2 place) {
        const engine::FingerSource thumb{engine::FingerSource::Is::Script, 7};
        engine::TheInput().ReportDown(thumb, place);
        game.host.RunFor(0.05);
        engine::TheInput().ReportUp(thumb);
    };
    for (int revive = 0; revive < 3; ++revive) {
        // This thumb is put down once and then held, so the notes run out the hearts. It is lifted
        // only when the popup is there, and the play must still learn that it has gone.
        game.Down(Lane::Left);
        ASSERT_TRUE(game.Until([] { return !VellotapPlay::Play()->IsPlaying(); }));
        // A touch after the play has stopped and before the popup is shown must not disturb what
        // follows.
        tap({800, 900});
        ASSERT_TRUE(game.Until([] { return PopupRevive::instance() != nullptr; }));
        game.Up(Lane::Left);
        const engine::Entity& giveUp = PopupRevive::instance()->btnCancel->Owner();
        for (int taps = 0; taps < 5; ++taps) {  // a thumb that still drums hits a button, and decides nothing
            game.host.RunFor(0.2);
            tap(engine::Canvas::Of(giveUp)->ToScreen(giveUp.Position()));
            ASSERT_TRUE(PopupRevive::instance());
        }
        // A pause after the drumming, before the choice is made. The handler is called directly,
        // so this does not depend on where the button lies.
        game.host.RunFor(0.6);
        PopupRevive::instance()->OnBtnConfirmClick();
        ASSERT_TRUE(game.Until([] { return TapRevive::instance() != nullptr; }));
        game.host.RunFor(0.2);
        TapRevive::instance()->HandleTapToPlay();
        ASSERT_TRUE(game.Until([] { return VellotapPlay::Play()->IsPlaying(); }));
        const int hits = Score().PerfectCount + Score().GreatCount + Score().GoodCount;
        // The next left note that is still at least 0.05 ahead, which leaves time to tap it. One
        // is taken for granted, as the result is followed without a check.
        const NoteRef& next = *std::ranges::find_if(VellotapPlay::Play()->NotesData(), [](const NoteRef& note) {
            return note->lane == Lane::Left && note->time > VellotapPlay::Time() + 0.05f;
        });
        game.RunTo(next->time - 0.02f);
        game.Down(Lane::Left);
        game.host.RunFor(0.1);
        game.Up(Lane::Left);
        // The grade does not matter, only that the tap was counted. A thumb still taken as down
        // from before the popup would have swallowed it.
        EXPECT_EQ(Score().PerfectCount + Score().GreatCount + Score().GoodCount, hits + 1);
    }
    ASSERT_TRUE(game.Until([] { return VellotapPlay::IsOpen(SafeModeSceneName::SafeMode_Vellotap_Result); }));
    EXPECT_FALSE(GlobalConfig::Instance().isWin);
}

TEST(VellotapPlay, WindingNotesArriveOnTime) {
    for (const float speed : {4.0f, 5.4f}) {
        std::vector<NoteData> notes;
        for (int i = 0; i < 6; ++i) {
            notes.push_back(Single(3 + static_cast<float>(i), i % 2 ? Lane::Left : Lane::Right));
            // Two notes for each of the three curves, one on each side.
            notes.back().bezierType = std::array{BezierType::Curve1, BezierType::Curve2, BezierType::Curve4}[i / 2];
        }
        Notes game(notes, speed);
        std::map<int, std::pair<float, float>> crossings;  // where and when each crosses the tap line
        while (VellotapPlay::Time() < 8.5f && VellotapPlay::Play()->IsPlaying()) {
            std::map<int, engine::Vec3> before;
            const auto each = [](auto act) {
                for (SingleNote* note : engine::TheWorld().FindAll<SingleNote>()) {
                    // A note object without data belongs to no note of the song at the moment, so
                    // it is left out.
                    if (note->Data()) act(note->Data()->id, note->Owner().Position());
                }
            };
            each([&](int id, engine::Vec3 place) { before[id] = place; });
            game.host.Step();
            each([&](int id, engine::Vec3 place) {
                // A crossing is the one frame in which a note goes from above the line at -2 to on
                // or below it. Places are taken before and after the step, and notes that appear
                // only during the step are left out.
                if (before.contains(id) && before[id].y > -2 && place.y <= -2)
                    crossings[id] = {place.x, VellotapPlay::Time()};
            });
            // Nobody taps, so every note is missed. Without healing in each frame the play would
            // end before all six have passed.
            VellotapPlay::Play()->HealHP();
        }
        EXPECT_EQ(crossings.size(), 6);
        for (const auto& [id, crossing] : crossings) {
            EXPECT_NEAR(std::abs(crossing.first), 1.2, 0.06);
            // The id is the place in the list, so note 2 has time 5 and must cross at 5.1. Both
            // speeds have to give the same times: a faster song moves the notes faster but brings
            // none of them early.
            EXPECT_NEAR(crossing.second, 3.1 + id, 0.03) << speed;
        }
    }
}

/*
 * Plays the special kinds of tile: spam tiles that count taps, accents, mood tiles and flicks,
 * along with chains steered by a key and two effects that can be tried without a finger. Tests
 * place notes on the field, move the song on with WaitFor or Frames, and act through taps, keys,
 * signals or direct calls. The counts of completed and lost tiles run on through a whole test, so
 * an expected number is the sum over all songs begun in it.
 */
#include "TileField.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/host/Device.h"
#include "engine/host/Journal.h"
#include "engine/space/BoxCollider.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/signals/SignalBus.h"
#include "game/tiles/special/DissolveEffect.h"
#include "game/tiles/special/FlickArrowsScaling.h"
#include "game/tiles/special/TileSpam.h"

using namespace game;

namespace {

struct SpecialTiles : TileField {
    std::vector<int> heard;
};

}  // namespace

TEST_F(SpecialTiles, SpamCountsTapsUntilItsTimeIsOver) {
    // The journal has to be keeping lines before the taps, since the analytics events are counted
    // from it afterwards.
    engine::TheJournal().Keep();
    Begin({Long(0, 2, 1, NoteDataType::Spam), Note(5, 2)});
    auto& tile = dynamic_cast<TileSpam&>(*Core().activeTiles[0]);
    EXPECT_EQ(tile.MissingTaps(), 12) << "two for each of six tiles' times";
    WaitFor(0.3);
    const float onScreen = OnScreen(tile.Position()).y;
    // One tap more than the 12 wanted, spread over all four lanes. The surplus tap is still a hit
    // and takes the missing count to -1.
    for (int i = 0; i < 13; ++i) Tap(OnLine(i % 4));
    EXPECT_EQ(tile.MissingTaps(), -1);
    EXPECT_EQ(hits.size(), 13u);
    const auto& lines = engine::TheJournal().Lines();
    const auto told = [&](const char* event) {
        return std::ranges::count_if(lines, [&](const std::string& line) {
            return line.find(" analytics ") != line.npos && line.find(event) != line.npos;
        });
    };
    // Thirteen taps are reported as one click event, so the report is not made for each tap.
    EXPECT_EQ(told("song_spam_note_click"), 1);
    EXPECT_EQ(told("song_spam_note_finish"), 2);
    EXPECT_NEAR(OnScreen(tile.Position()).y, onScreen, 15) << "it stays where it is, while the camera shakes";
    // Enough taps do not complete the tile early. It counts as completed only once its time has
    // passed.
    EXPECT_EQ(completed, 0);
    WaitFor(3.5);
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(lost, 0);
}

TEST_F(SpecialTiles, SpamCostsNothingWhenNobodyTaps) {
    Begin({Long(0, 1, 1, NoteDataType::Spam), Note(5, 2)});
    WaitFor(4);
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(lost, 0);
}

TEST_F(SpecialTiles, AnAccentIsHitInAnyLane) {
    Hear(MessageBusType::AllLaneStrongHit, heard);
    Begin({Note(0, 0, NoteDataType::All_Lane_Strong), Note(3, 2)});
    WaitFor(0);
    // The note lies in lane 0 and the tap falls in lane 3, so the hit cannot come from the lane
    // matching.
    Tap(OnLine(3));
    EXPECT_EQ(heard, std::vector{1});
    EXPECT_EQ(completed, 1);
}

TEST_F(SpecialTiles, SpamTakesNoTapsOffTheScreenOrWhileThePlayIsLost) {
    Begin({Note(0, 0), Long(1, 2, 1, NoteDataType::Spam)});
    auto& tile = dynamic_cast<TileSpam&>(*Core().activeTiles[1]);
    Frames();
    // After a single frame the tile is still off the screen, so the hit is given directly and not
    // by a finger. It must be ignored, which shows in the tile still being counted for progress.
    tile.Hit(tile.Position());
    EXPECT_TRUE(tile.ShouldBeCountedForProgress());
    // The first note is left untapped, which loses the play. While it is lost the spam tile's hit
    // box is off, and it comes back after Continue and Resume.
    WaitFor(1);
    ASSERT_EQ(lost, 1);
    EXPECT_FALSE(tile.hit_box->Enabled());
    Core().Continue();
    Core().Resume();
    EXPECT_TRUE(tile.hit_box->Enabled());
}

TEST_F(SpecialTiles, SpamWaitsInAPauseAndLeavesTheLineForAReplay) {
    auto& tile = Await<TileSpam>(Long(0, 1, 1, NoteDataType::Spam));
    WaitFor(0.2);
    Core().Pause();
    // These frames last longer than the one-second tile, so it would have ended if its time ran on
    // during a pause. It also has to stay attached to the rig.
    Frames(120);
    EXPECT_FALSE(tile.isHit);
    EXPECT_EQ(tile.Owner().Parent(), &Core().Rig());
    Core().Signals()->Fire(ReplaySignal());
    EXPECT_FALSE(tile.IsInTapPhase());
    Core().ReplayGame();
    EXPECT_NE(tile.Owner().Parent(), &Core().Rig());
}

TEST_F(SpecialTiles, AMoodTileVanishesAndBringsItsMoodOrTheFirst) {
    for (const int mood : {3, 0}) {
        NotePtr note = Note(0, 1, NoteDataType::Single_Mood_Change);
        if (mood != 0) note->dataDic["moodChangeCode"] = mood;
        const TileBase& tile = Await(note);
        // Subscribed in the first round only, because a second subscription would put each message
        // into the list twice. The second round's note has no mood code and must bring 0.
        if (mood != 0) Hear(MessageBusType::MoodChange, heard);
        heard.clear();
        Tap(OnLine(1));
        ASSERT_FALSE(heard.empty());
        EXPECT_EQ(heard.back(), mood);
        EXPECT_EQ(tile.sprite->color.a, 0);
    }
    EXPECT_EQ(completed, 2);
}

TEST_F(SpecialTiles, KeysFlickAndFollowByThemselves) {
    const auto key = [&](bool down) {
        // The frame after the report lets the game see this state of the key before the next
        // change.
        engine::TheInput().ReportKey(engine::Key::F, down);
        Frames();
    };
    // Each arrow is played twice, once with the key held over a frame and once with a shorter
    // press, so four arrows complete 8 notes. The three chains below bring the total to 11.
    for (const int arrow : {96, 97, 98, 99}) {
        NotePtr note = Note(0, 1, arrow == 98 ? NoteDataType::All_Lane_Flick : NoteDataType::Single_Flick);
        note->velocity = arrow;
        Await(note);
        key(true);
        key(false);
        Await(note);
        engine::TheInput().ReportKey(engine::Key::F, true);  // pressed for less than a frame
        key(false);
        Frames();
    }
    EXPECT_EQ(completed, 8);
    for (const NoteDataType type : {NoteDataType::Slide, NoteDataType::Trace_Tile, NoteDataType::Wavy}) {
        const TileBase& tile = Await(Chain(type, {1, 3, 0}));
        WaitFor(0.1);  // late: its head has begun to lean
        // One key is held for the whole chain although its lanes go from 1 to 3 to 0, so the
        // following is done without further input.
        key(true);
        WaitFor(1.5);
        EXPECT_GT(tile.GetCompletePercent(), 0.7f) << ToString(type);
        key(false);
    }
    EXPECT_EQ(completed, 11);
    EXPECT_EQ(lost, 0);
}

TEST_F(SpecialTiles, AWideFlickCrumblesUntilItIsReset) {
    const TileBase& tile = Press(Note(0, 1, NoteDataType::All_Lane_Flick));
    auto& dissolve = *tile.Owner().GetBelow<DissolveEffect>();
    Move(OnLine(1) + engine::Vec2(0, 100));
    Frames(9);
    // The move and the nine frames after it make ten frames of a sixtieth of a second, and the
    // amount is that time as a share of the full duration.
    EXPECT_NEAR(dissolve.Amount(), 10 / 60.0f / dissolve._dissolveDuration, 0.05f);
    dissolve.Reset();
    // Reversing straight after a reset has nothing to take back: the amount must stay at 0, and so
    // must the value handed to the sprite.
    dissolve.ReverseDissolve();
    Frames(2);
    EXPECT_EQ(dissolve.Amount(), 0);
    EXPECT_EQ(tile.sprite->values.Find("_CutOffAmount")->numbers[0][0], 0);
}

TEST_F(SpecialTiles, ArrowsFollowTheDeviceOrTheTilesPicture) {
    auto& arrows = engine::Create("Arrows").Add<FlickArrowsScaling>();
    arrows.Owner().SetLocalPosition({1, 2, 3});
    Frames();
    // Packs the height and the scale into one vector, so that x below means the local y position
    // and y means the local x scale.
    const auto lies = [&] { return engine::Vec2(arrows.Owner().LocalPosition().y, arrows.Owner().LocalScale().x); };
    arrows.Reset();
    arrows.Setup();
    EXPECT_EQ(lies(), engine::Vec2(1.9f, 0.9f));
    engine::TheDevice().dpi = 300;  // 8.6 inches
    arrows.Setup();
    EXPECT_EQ(lies(), engine::Vec2(2.75f, 1.3f));

    auto& picture = engine::Create("Picture").Add<engine::SpriteRenderer>();
    picture.sprite = engine::TheAssets().Load<engine::Sprite>("pictures/bloom/tiles/all-lane-flick");
    picture.Owner().SetLocalScale({3, 2, 1});
    arrows._mainSpriteRenderer = picture;
    arrows._enableAdaptiveScaling = true;
    arrows.Setup();
    EXPECT_NEAR(lies().x, picture.WorldBounds().center.y, 0.001f);
    // The scale follows the picture's y scale of 2 and not its x scale of 3.
    EXPECT_EQ(lies().y, 2);
}

#include <random>

#include "PlayField.h"
#include "engine/files/Preferences.h"
#include "engine/sound/AudioSource.h"
#include "game/gameplay/engine/PlayFigures.h"
#include "game/gameplay/judging/ChangeSyncLineBaseOnTouch.h"
#include "game/gameplay/tiles/TileKinds.h"

using namespace game;

namespace {

const PlayFigures& Figures() { return *engine::TheWorld().FindAny<PlayFigures>(); }

struct AutoPlay : PlayField {
    AutoPlay() { Core().isAutoPlay = true; }
    static void ExpectExact(int tiles) {
        EXPECT_EQ(Figures().tiles, tiles);
        EXPECT_EQ(TheCounter().perfect, tiles);
        EXPECT_LT(Figures().farthestOff, 0.1f);
        EXPECT_LT(Figures().soundOff, 0.02);
    }
};

}  // namespace

TEST_F(AutoPlay, KeepsInStepForThreeMinutesOfUnevenFrames) {
    Prepare(Beats(370, 0.5f), 186);
    ASSERT_TRUE(Core().StartGame());
    std::minstd_rand chance(7);
    for (double end = seconds + 188; seconds < end;) {
        const double late = chance() % 50 == 0 ? 1 / 60.0 : 0;  // a frame is left out now and then
        Frames(1, 1 / 60.0 + late + (chance() % 5 - 2.0) * 0.001);
    }
    ExpectExact(370);
}

TEST_F(AutoPlay, KeepsInStepThroughPauses) {
    Prepare(Beats(60, 0.5f), 31);
    Core().StartGame();
    for (int i = 0; i < 5; ++i) {
        Play(3.7);
        engine::TheWorld().SendPaused(true);
        EXPECT_TRUE(Core().IsPausedByInterupt());
        Play(1.3);
        engine::TheWorld().SendPaused(false);
        Core().UnPauseInterup();
    }
    Play(16);
    ExpectExact(60);
}

TEST_F(AutoPlay, MeetsTheLineWhateverTheSpeed) {
    song->str_SongClip = "0;4;8";
    song->str_SongSpeed = "1;2;0.5";  // four chart seconds last 4, 2 and 8
    song->speedByTempo = {{0.0f, 12.0f}, {3.3f, 20.0f}, {3.31f, 9.0f}, {7.05f, 15.0f}};
    song->manualContentSpeed = 1.2f;
    NoteList notes = Beats(28, 0.5f);
    notes[9]->type = NoteDataType::Big_Tile;  // the field waits for it
    notes[9]->durationScaleApplied = 0.4f;
    Prepare(notes, 16);
    Core().StartGame();
    Play(17);
    ExpectExact(27 + (TileKind::Of(NoteDataType::Big_Tile).Class() ? 1 : 0));
}

TEST_F(AutoPlay, PlaysAPartOfAClip) {
    song->startTime = 10;
    song->endTime = 20;
    Prepare(Beats(20, 0.5f), 40);
    float begun = 0;
    Core().OnAudioStart += [&](float position) { begun = position; };
    Core().StartGame();
    EXPECT_FLOAT_EQ(Core().currentAudioLength, 10);
    Play(GamePlayCore::kLeadIn + 5);
    EXPECT_FLOAT_EQ(begun, 10);
    EXPECT_NEAR(Core().source->Time(), 15, 0.02);
    Play(5);
    EXPECT_TRUE(Core().isPlaying);
    Play(0.2);
    EXPECT_FALSE(Core().isPlaying);

    song->endTime = 40;  // long after the last note, as if the song was there twice
    Prepare(Beats(20, 0.5f), 40);
    Core().StartGame();
    EXPECT_FLOAT_EQ(Core().currentAudioLength, 30);
}

TEST_F(AutoPlay, MeetsALineThatWasMovedWhenTheFirstTilesWereThere) {
    Prepare(Beats(20, 0.5f), 10);
    engine::ThePreferences().SetInt("PREF_IS_FIXED_PERFECT_LINE", 1);
    engine::ThePreferences().SetFloat("PREF_PERFECT_LINE_POSITION", 0.35f);
    ChangeSyncLineBaseOnTouch::SetPerfectAreaPosition();
    EXPECT_NEAR(Core().cam->WorldToViewport(Core().perfectLine->Position()).y, 0.35f, 0.001f);
    Core().StartGame();
    for (int beat = 0; beat < 20; ++beat) {
        while (Core().elapsedTime < beat * 0.5) Frames();
        const auto due = std::ranges::find(Core().activeTiles, beat, [](auto& t) { return t->noteData->noteOrder; });
        ASSERT_NE(due, Core().activeTiles.end());
        const float middle = (*due)->Position().y + Core().tileSizeY / 2;
        EXPECT_NEAR(middle, Core().perfectLine->Position().y, 0.4f) << beat;
    }
}

TEST_F(AutoPlay, PlaysEachRoundFaster) {
    Prepare(Beats(20, 0.5f), 10);
    Core().StartGame();
    Play(13);
    EXPECT_TRUE(Core().isEndLastTile);
    TheCounter().Clear();
    Core().Stop();
    Core().RestartLoop();
    EXPECT_EQ(Core().currentLoop, 1);
    EXPECT_FLOAT_EQ(Core().CurrentScale(), 1.25f);
    Play(2.5 + 9.5 / 1.25 + 0.1);
    ExpectExact(20);
}

/*
 * Checks what lies on top of tiles: the mark that brings a mood, and the markers that divide a
 * held tile into beats. A test brings a note's tile to the line with Await or Press, then taps,
 * lets go, moves the finger or fires a signal. Results are read from the overlays below the tile,
 * from the audio sources that are playing, and from bus messages collected in the fixture's lists.
 * A list hears nothing sent before its call to Hear, so the place of that call decides which
 * messages count.
 */
#include "TileField.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/sound/AudioSource.h"
#include "game/audio/AudioEffectManager.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/signals/SignalBus.h"
#include "game/themes/core/CosmeticController.h"
#include "game/themes/core/ThemeController.h"
#include "game/themes/core/ThemeServices.h"
#include "game/tiles/long/TileLongDefault.h"
#include "game/tiles/overlays/IntervalMarker.h"
#include "game/tiles/overlays/TileMoodChangeOverlay.h"

using namespace game;

namespace {

struct Overlays : TileField {
    // Changes the shared note itself and hands it back, so that the call can wrap a note where it
    // is made.
    static NotePtr WithMood(NotePtr note, int mood = 3) {
        note->dataDic["moodChangeCode"] = mood;
        return note;
    }
    // Works only for a tile that carries a mood overlay, so callers build its note with WithMood.
    static TileMoodChangeOverlay& MoodOverlay(const TileBase& tile) {
        return *tile.Owner().GetBelow<TileMoodChangeOverlay>();
    }
    // Gives the height of each active marker as a rounded percentage of the tile's content height:
    // one a third of the way up reads 33. Inactive markers are left out, so an empty list means
    // that no beat is showing.
    static std::vector<float> Beats(const TileBase& tile) {
        std::vector<float> parts;
        for (const IntervalMarker* marker : tile.Owner().GetAllBelow<IntervalMarker>()) {
            const float part = marker->Owner().LocalPosition().y / tile.ContentSize().y;
            if (marker->Active()) parts.push_back(std::round(part * 100));
        }
        return parts;
    }
    // Hear keeps a reference to the list it fills, so these are members of the fixture and not
    // locals of a helper.
    std::vector<int> moods;
    std::vector<float> shakes;
};

struct SoundingTheme : ThemeController, IThemeSFXProvider {
    MoodSounds sounds;
    const MoodSounds& GetMoodChangeSFX() const override { return sounds; }
    engine::Clip* GetStartBtnSound() const override { return nullptr; }
    engine::Clip* GetSongFinishSound() const override { return nullptr; }
    DESCRIBED(SoundingTheme)
};

}  // namespace

TEST_F(Overlays, AMoodComesOnceWithTheTapOnItsTile) {
    NotePtr note = WithMood(Note(0, 1));
    note->canCollect = true;
    TileBase& tile = Await(note);
    Hear(MessageBusType::MoodChange, moods);
    EXPECT_EQ(tile.Owner().GetAllBelow<TileOverlay>().size(), 2u);
    // A second SetUp on the same tile must not double the mood: the tap below still brings a
    // single 3.
    MoodOverlay(tile).SetUp(tile);
    Tap(OnLine(1));
    EXPECT_EQ(moods, std::vector{3});
    EXPECT_TRUE(tile.Owner().GetAllBelow<TileOverlay>().empty()) << "both are back in their pool";
}

TEST_F(Overlays, AMoodsMarkFitsEachTileThatItLiesOn) {
    auto& held = Await<TileLongDefault>(WithMood(Long(0, 1, 2)));
    const TileMoodChangeOverlay& mark = MoodOverlay(held);
    EXPECT_NEAR(mark._sprite->WorldBounds().Size().y, held.ContentSize().y, 0.2f);
    EXPECT_NEAR(mark._spriteLine->WorldBounds().Max().y, held.spriteLine->WorldBounds().Max().y, 0.01f);
    MessageBus::Announce({MessageBusType::MoodChange, 2});
    Frames(5);
    EXPECT_EQ(mark._sprite->sprite, held.spriteLong->sprite);

    const TileBase& slide = Await(WithMood(Chain(NoteDataType::Slide, {3, 2})));
    // The slide gets the very overlay that the long tile used, so everything the first use set
    // must be undone or replaced. The test stops here if it is another object, as the checks below
    // would then prove nothing.
    ASSERT_EQ(&MoodOverlay(slide), &mark);
    // The chain starts in lane 3, so the centre of the mark belongs there and not over lane 2,
    // where the slide ends.
    EXPECT_NEAR(mark._centerSprite->Owner().Position().x, Core().GetXByLane(3), 0.01f);
    EXPECT_FALSE(mark._sprite->sprite || mark._spriteLine->Enabled()) << "nothing is left of the long tile";

    Await(WithMood(Chain(NoteDataType::Wavy, {1, 2})));
    Hear(MessageBusType::MoodChange, moods);
    Tap(OnLine(1));
    EXPECT_FALSE(mark._visual->OwnActive());
    EXPECT_EQ(moods, std::vector{3}) << "unseen, it still brings its mood";
}

TEST_F(Overlays, AMoodWithoutASoundHasTheFirst) {
    const MoodSounds sounds{{0, {}}, {3, {}}};
    EXPECT_EQ(SoundOfMood(sounds, 3), &sounds.at(3));
    // A mood without an entry falls back to entry 0. With no entries at all the result is null,
    // which a caller has to expect.
    EXPECT_EQ(SoundOfMood(sounds, 5), &sounds.at(0));
    EXPECT_EQ(SoundOfMood({}, 0), nullptr);
}

// The theme's sound is told by its length.
TEST_F(Overlays, AMoodSoundsAsItsThemeSaysIfThatHasSounds) {
    auto& theme = engine::Create("Theme").Add<SoundingTheme>();
    theme.Owner().Add<CosmeticController>().dataTheme = theme;
    const auto isSounding = [] {
        return std::ranges::any_of(AudioEffectManager::Instance().Owner().GetAllBelow<engine::AudioSource>(),
                                   &engine::AudioSource::Playing);
    };
    for (const bool hasSounds : {false, true}) {
        // The clip has 20 * kRate samples in one channel, which is 20 seconds, so it still plays
        // after Play(6), when the sound used without it has ended. The notes carry mood 3 and only
        // entry 0 is filled, so this also goes through the fallback.
        if (hasSounds) theme.sounds[0].Clip = engine::Clip::Make(std::vector<float>(20 * kRate), 1, kRate);
        Press(WithMood(Note(0, 1)));
        Up();
        EXPECT_TRUE(isSounding());
        Play(6);
        EXPECT_EQ(isSounding(), hasSounds);
    }
}

TEST_F(Overlays, LeaveATileForGoodWhenItIsRemovedOrPlayedAnew) {
    Hear(MessageBusType::MoodChange, moods);
    for (const bool isReplay : {true, false}) {
        TileBase& tile = Await(WithMood(Note(0, 1)));
        TileOverlay& mark = MoodOverlay(tile);
        if (isReplay) Core().Signals()->Fire(ReplaySignal());
        else Core().Signals()->Fire(MisSyncedNoteRemovedSignal{tile});
        EXPECT_FALSE(mark.Active());
        // After a replay the mark is inactive but stays below its tile, while a removed note's
        // mark is also taken off the tile. In both cases the tap that follows must not bring the
        // mood.
        EXPECT_EQ(mark.Owner().IsBelow(tile.Owner()), isReplay) << "the provider still listens after a replay";
        Tap(OnLine(1));
    }
    EXPECT_EQ(std::ranges::count(moods, 3), 0);
}

TEST_F(Overlays, AThemeTriedBeforeTheSongTakesNoNoteAway) {
    NotePtr strong = Note(0, 1);
    strong->velocity = 20;
    Prepare({strong, Note(0.5f, 2)}, 10);
    // The second round reloads a field that has already been reloaded, and must again find both
    // notes with tiles and the first still counted as Strong.
    for (int themes = 0; themes < 2; ++themes) {
        Core().ReloadTileSet();
        ASSERT_EQ(Core().activeTiles.size(), 2u);
        EXPECT_EQ(Core().activeTiles[0]->countsAs, NoteDataType::Strong);
    }
}

TEST_F(Overlays, BeatsDivideAHeldTileAndSayHowHardTheCameraShakes) {
    Hear(MessageBusType::EndTileLongOverlay, shakes);
    // Each case holds the note, its markers in percent and the strength of the shake. The markers
    // cut the tile into equal parts: 0.975 seconds gives three, the one-second wavy chain four,
    // and three seconds no more than five. The slide lasts 1.5 seconds but has no markers, and
    // shakes as weakly as the shortest tile.
    const std::tuple<NotePtr, std::vector<float>, float> cases[] = {
        {Long(0, 0.49f), {}, 0.1f},
        {Long(0, 0.975f), {33, 67}, 0.1f},
        {Chain(NoteDataType::Wavy, {0, 1}), {25, 50, 75}, 0.25f},
        {Long(0, 3), {20, 40, 60, 80}, 0.5f},
        {Chain(NoteDataType::Slide, {0, 1, 2}), {}, 0.1f}};
    for (const auto& [note, beats, shake] : cases) {
        const TileBase& tile = Press(note);
        EXPECT_EQ(Beats(tile), beats) << note->duration;
        // Emptied while the finger is still down, so that only the message sent on letting go is
        // compared.
        shakes.clear();
        Up();
        Frames();
        EXPECT_EQ(shakes, std::vector{shake}) << note->duration;
        EXPECT_TRUE(Beats(tile).empty());
    }
}

TEST_F(Overlays, BeatsVanishOneAFrameAsTheFingerComesBy) {
    const TileBase& tile = Press(Chain(NoteDataType::Trace_Tile, {1, 1}));
    WaitFor(0.2);
    EXPECT_EQ(Beats(tile), (std::vector<float>{50, 75}));
    // The finger goes to 80 percent of the height and so passes both remaining markers at once.
    // The one at 75 still outlasts the move and goes a frame later.
    Move(OnScreen(tile.Position() + engine::Vec3(0, tile.ContentSize().y * 0.8f, 0)));
    EXPECT_EQ(Beats(tile), std::vector<float>{75});
    Frames();
    EXPECT_TRUE(Beats(tile).empty());
}

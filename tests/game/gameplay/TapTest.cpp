#include "PlayField.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/gameplay/tiles/SpriteFades.h"
#include "game/tiles/start/TileStart.h"

using namespace game;

namespace {

struct Taps : PlayField {
    Taps() {
        Core().OnLoseGame += [this] { ++lost; };
        NoteHitPrecisionLogic::OnHitPrecisionDetermined() += [this](int, HitPrecision hit) { hits.push_back(hit); };
    }
    void Begin(NoteList notes) {
        Prepare(std::move(notes), 20);
        ASSERT_TRUE(Core().StartGame());
    }
    // Runs until that time of the song.
    void WaitFor(float time) {
        while (Core().isPlaying && Core().elapsedTime < time) Frames();
    }
    void Tap(engine::Vec3 place) {
        const engine::FingerSource finger{engine::FingerSource::Is::Script, 1};
        engine::TheInput().ReportDown(finger, OnScreen(place));
        Frames();
        engine::TheInput().ReportUp(finger);
        Frames();
    }
    void TapLine(int lane) { Tap({Core().GetXByLane(lane), Core().perfectLine->Position().y, 0}); }

    int lost = 0;
    std::vector<HitPrecision> hits;
};

}  // namespace

TEST_F(Taps, AreJudgedByTheWayToTheLine) {
    Begin(Beats(8, 1));  // a tile's height is a quarter of a second
    const std::pair<float, HitPrecision> moments[] = {
        {0, HitPrecision::PERFECT},      {1 - 0.05f, HitPrecision::PERFECT}, {2 - 0.11f, HitPrecision::GREAT},
        {3 - 0.16f, HitPrecision::GOOD}, {4 + 0.13f, HitPrecision::GOOD},    {5 + 0.21f, HitPrecision::BAD}};
    std::vector<HitPrecision> wanted;
    for (const auto& [time, hit] : moments) {
        WaitFor(time);
        TapLine(static_cast<int>(wanted.size()) % 4);
        wanted.push_back(hit);
    }
    EXPECT_EQ(hits, wanted);
    EXPECT_EQ(lost, 0);
    EXPECT_EQ(TheCounter().perfect_streak, 3);
}

// The larger of two reaches the line later, though it comes first.
TEST_F(Taps, OfThePlayItselfTakeOneTileAfterTheOther) {
    Begin({Note(1, 0), Note(1.05f, 2)});
    Core().isAutoPlay = true;
    WaitFor(0.5f);
    TileBase& first = *Core().activeTiles.front();
    first.SetSize(first.tileSizeX, 3 * first.tileSizeY);
    WaitFor(3);
    EXPECT_EQ(hits.size(), 2u);
    EXPECT_EQ(lost, 0);
}

// The zones end at 0.3, 0.5 and 0.75 of a tile's height: 0.075, 0.125 and 0.1875 s here.
TEST_F(Taps, ChangeTheirJudgementWhereAZoneEnds) {
    Begin(Beats(8, 1));
    const std::pair<float, HitPrecision> moments[] = {
        {0.07f, HitPrecision::PERFECT},    {1 - 0.07f, HitPrecision::PERFECT}, {2 - 0.08f, HitPrecision::GREAT},
        {3 + 0.08f, HitPrecision::GREAT},  {4 - 0.12f, HitPrecision::GREAT},   {5 - 0.13f, HitPrecision::GOOD},
        {6 + 0.1825f, HitPrecision::GOOD}, {7 + 0.1925f, HitPrecision::BAD}};
    std::vector<HitPrecision> wanted;
    for (const auto& [time, hit] : moments) {
        while (Core().isPlaying && Core().elapsedTime < time) Frames(1, 0.001);
        const engine::FingerSource finger{engine::FingerSource::Is::Script, 1};
        const engine::Vec3 place{Core().GetXByLane(static_cast<int>(wanted.size()) % 4),
                                 Core().perfectLine->Position().y, 0};
        engine::TheInput().ReportDown(finger, OnScreen(place));
        Frames(1, 0.001);
        engine::TheInput().ReportUp(finger);
        wanted.push_back(hit);
    }
    EXPECT_EQ(hits, wanted);
}

TEST_F(Taps, BesideTheTileThatIsDueLose) {
    Begin(Beats(4, 1));
    TapLine(2);
    EXPECT_EQ(lost, 0) << "nothing is near yet";
    WaitFor(0);
    TapLine(2);
    EXPECT_EQ(lost, 1);
    EXPECT_EQ(Core().Taps().lastDieTile->noteData->laneIndex, 0);
    TapLine(0);
    EXPECT_TRUE(hits.empty()) << "it is over";
}

TEST_F(Taps, BesideATileThatTheSongWaitsForLetItBlinkUntilItIsHit) {
    Begin(Beats(4, 1));
    WaitFor(0);
    TheCounter().time_played = 1;
    const engine::SpriteRenderer& picture = *Core().activeTiles[0]->sprite;
    Core().Pause();
    TapLine(2);
    Play(0.1);
    EXPECT_LT(picture.color.a, 1);
    TapLine(0);
    EXPECT_TRUE(Core().isPlaying);
    for (int frame = 0; frame < 40; ++frame) {
        ASSERT_LE(picture.color.a, kHitAlpha) << frame;
        Frames();
    }
    EXPECT_EQ(lost, 0);
}

TEST_F(Taps, MustComeBeforeTheTileHasGone) {
    Begin(Beats(4, 1));
    WaitFor(0.2f);
    EXPECT_EQ(lost, 0);
    WaitFor(0.45f);
    EXPECT_EQ(lost, 1);
    Core().ReplayGame();
    EXPECT_TRUE(Core().StartGame());
    WaitFor(0);
    TapLine(0);
    EXPECT_EQ(hits.size(), 1u);
}

TEST_F(Taps, TakeTilesInTheirOrder) {
    Begin({Note(0, 0), Note(0.2f, 1), Note(0.4f, 2)});
    WaitFor(0);
    TileBase& second = *Core().activeTiles[1];
    Tap(second.Position() + engine::Vec3(0, 2.4f, 0));
    EXPECT_FALSE(second.isHit);
    EXPECT_TRUE(second.isEntered);
    EXPECT_EQ(lost, 0);
    TapLine(0);
    Tap(second.Position() + engine::Vec3(0, 2.4f, 0));
    EXPECT_TRUE(second.isHit);
}

TEST_F(Taps, OnAPairMayComeInAnyOrder) {
    Begin({Note(0, 0, NoteDataType::Dual_Single), Note(0, 2, NoteDataType::Dual_Single), Note(1, 1)});
    ASSERT_EQ(Core().activeTiles.size(), 3u);
    EXPECT_EQ(Core().activeTiles[0]->dual_tile, Core().activeTiles[1]);
    WaitFor(0);
    TapLine(2);
    TapLine(0);
    EXPECT_EQ(hits.size(), 2u);
    EXPECT_EQ(lost, 0);
}

TEST_F(Taps, StartARoundOnTheStartTile) {
    Prepare(Beats(4, 1), 20);
    const auto prefab = engine::TheAssets().Load<engine::Template>("templates/play/TileStart");
    TileStart& start = *engine::Copy(*prefab).Get<TileStart>();
    start.Reset();
    Frames();
    EXPECT_FALSE(Core().isPlaying);
    TapLine(2);
    EXPECT_TRUE(Core().isPlaying);
    EXPECT_FALSE(start.Owner().Active());
    EXPECT_FALSE(Core().StartGame()) << "it runs already";
}

TEST_F(Taps, OnAStartTileThatPlaysAVideoSeeASignWithoutWordsIfConfigured) {
    for (const bool isPlain : {false, true}) {
        ConfigManager::Instance().GameConfigsFrb().IconPlayAdsWithoutAdsLabel = isPlain;
        engine::Entity& tile = engine::Create("Start");
        tile.SetActive(false);
        TileStart& start = tile.Add<TileStart>();
        start.sprite = tile.Add<engine::SpriteRenderer>();
        start.UI = engine::Create("Words", &tile).Add<engine::Canvas>();
        auto& icon = engine::Create("Advert", &start.UI->Owner()).Add<engine::Image>();
        tile.SetActive(true);
        Frames();
        EXPECT_EQ(icon.sprite ? icon.sprite->name : "its own", isPlain ? "pictures/themes/plain/unlock" : "its own");
    }
}

TEST_F(Taps, GoOnAfterAPauseWhereNoTileIsInSight) {
    Begin({Note(0, 0), Note(6, 1)});
    WaitFor(0);
    TapLine(0);
    Play(1);
    engine::TheWorld().SendPaused(true);
    engine::TheWorld().SendPaused(false);
    const engine::Entity* invitation = Core().noteResume->Owner().Parent();
    EXPECT_TRUE(invitation->Active());
    TapLine(3);
    EXPECT_FALSE(invitation->Active());
    EXPECT_TRUE(Core().isPlaying);
}

TEST_F(Taps, CostNothingInAPause) {
    Begin(Beats(4, 1));
    WaitFor(0);
    TapLine(0);
    WaitFor(0.9f);
    engine::TheWorld().SendPaused(true);
    engine::TheWorld().SendPaused(false);
    TapLine(3);
    EXPECT_EQ(lost, 0);
    EXPECT_TRUE(Core().isPlaying) << "it only said: go on";
}

#include "../gameplay/Fingers.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/host/Device.h"
#include "engine/host/Journal.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/JudgingFeatures.h"
#include "game/gameplay/tiles/ITileOverlayProvider.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/tiles/TileOverlay.h"
#include "game/tiles/guideline/PerfectLineSnappingAdapter.h"
#include "game/tiles/special/FlickArrowsScaling.h"
#include "game/tiles/special/TileSpam.h"

using namespace game;

namespace {

struct SpecialTiles : Fingers {
    SpecialTiles() { song->noteTimeUnit = 250; }
    void Hear(MessageBusType type) {
        MessageBus::Instance().Subscribe(type, {[this](const Message& m) { heard.push_back(m.data.Or(-1)); }});
    }
    std::vector<int> heard;
};

}  // namespace

TEST_F(SpecialTiles, SpamCountsTapsUntilItsTimeIsOver) {
    Begin({Long(0, 2, 1, NoteDataType::Spam), Note(5, 2)});
    auto& tile = dynamic_cast<TileSpam&>(*Core().activeTiles[0]);
    EXPECT_EQ(tile.MissingTaps(), 14) << "two for each of seven tiles' times";
    WaitFor(0.3);
    const float onScreen = OnScreen(tile.Position()).y;
    for (int i = 0; i < 15; ++i) Tap(OnLine(i % 4));
    EXPECT_EQ(tile.MissingTaps(), -1);
    EXPECT_EQ(hits.size(), 15u);
    EXPECT_NEAR(OnScreen(tile.Position()).y, onScreen, 1) << "it stays where it is";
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
    Hear(MessageBusType::AllLaneStrongHit);
    Begin({Note(0, 0, NoteDataType::All_Lane_Strong), Note(3, 2)});
    WaitFor(0);
    Tap(OnLine(3));
    EXPECT_EQ(heard, std::vector{1});
    EXPECT_EQ(completed, 1);
}

TEST_F(SpecialTiles, AMoodComesWithTheTapOnItsTile) {
    NotePtr note = Note(0, 1);
    note->dataDic["moodChangeCode"] = 3;
    note->canCollect = true;
    Begin({note, Note(3, 2)});
    Hear(MessageBusType::MoodChange);
    const TileBase& tile = *Core().activeTiles[0];
    EXPECT_EQ(tile.Owner().GetAllBelow<TileOverlay>().size(), 2u);
    WaitFor(0);
    Tap(OnLine(1));
    ASSERT_FALSE(heard.empty());
    EXPECT_EQ(heard.back(), 3);
    EXPECT_TRUE(tile.Owner().GetAllBelow<TileOverlay>().empty()) << "both are back in their pool";
}

TEST_F(SpecialTiles, TheLineComesToWhoKeepsMissingIt) {
    auto& feature = const_cast<Feature<PerfectLineGuidelineConfig>&>(Singleton::FeatureConfig().PerfectLineGuideline);
    feature = Feature<PerfectLineGuidelineConfig>("", kPreferDefault, kOn);
    feature.SetDefaultConfig({.EnablePerfectLineSnapping = true});
    engine::Create("Snapping").Add<PerfectLineSnappingAdapter>();
    engine::TheJournal().Keep();
    Begin({Note(4, 1)});
    Frames();

    const float line = Core().perfectLine->Position().y;
    const engine::Ref<TileBase> tile = Core().activeTiles[0];
    const auto tap = [&](HitPrecision hit, int times) {
        for (int i = 0; i < times; ++i) {
            NoteHitPrecisionLogic::OnTileHit_PointerDown()(
                {.Tile = tile, .WorldPosition = {0, line + 2, 0}, .Hit = hit});
        }
        return Core().perfectLine->Position().y - line;
    };
    EXPECT_EQ(tap(HitPrecision::BAD, 4) + tap(HitPrecision::GREAT, 1) + tap(HitPrecision::GOOD, 4), 0);
    EXPECT_NEAR(tap(HitPrecision::GOOD, 1), 2, 0.01f);
    EXPECT_EQ(Core().syncLine->Position().y, Core().perfectLine->Position().y);
    EXPECT_TRUE(engine::TheJournal().Has("song_session_id= difficulty=Easy accumulated_count=1"));
}

TEST_F(SpecialTiles, ArrowsFollowTheDeviceOrTheTilesPicture) {
    auto& arrows = engine::Create("Arrows").Add<FlickArrowsScaling>();
    arrows.Owner().SetLocalPosition({1, 2, 3});
    Frames();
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
    EXPECT_EQ(lies().y, 2);
}

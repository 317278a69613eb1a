/*
 * Plays tiles that are held, mostly slides, traces and waves, and checks when they count as hit,
 * completed or lost. A test lays a chain of lanes with Press, Await or Begin, then lets the finger
 * follow, rest, leave or lift, and reads the counters. As completed and lost run on from one tile
 * to the next, loops compare them with a value taken before. Other tests look at the strips
 * themselves: their bends, colours and cut ends, and what a tile must forget before it is used
 * again.
 */
#include "TileField.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/space/PolygonCollider.h"
#include "game/config/app/GameConfigManager.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/themes/core/CreativeThemeChangeEventData.h"
#include "game/tiles/SpriteGradient.h"
#include "game/tiles/TileColorize.h"
#include "game/tiles/TileSignals.h"
#include "game/tiles/held/LineMesh.h"
#include "game/tiles/held/SlideTile.h"
#include "game/tiles/held/SlideTileRenderer.h"
#include "game/tiles/held/TileTrace.h"
#include "game/tiles/held/TileWavyRenderer.h"
#include "game/tiles/long/TileLong.h"

using namespace game;
using engine::Vec3;

namespace {

struct HeldTiles : TileField {
    // Moves the finger along the tile's strip, at the height of the line.
    void FollowUntil(double time, const TileBase& tile) {
        // Also stops when the round is over, so a lost tile cannot leave the loop waiting for a
        // time that does not come.
        while (Core().elapsedTime < time && !Core().isEnded) {
            const float y = Core().perfectLine->Position().y;
            // The tile is asked for its place at the line again on each pass, because the strip
            // slides down past the line. Move has to let time go by, as nothing else here does.
            Move(OnScreen({tile.GetPosXByY(y), y, 0}));
        }
    }
    static void UseOlderLook() { Switch("NewUIXLongNote", "{'enabled': false}"); }
    static float ShaderValue(const TileBase& tile, const char* name) {
        // The value must already be set on the renderer, since the result of Find is used without
        // a check. Only the first number of the first entry is read.
        return tile.Owner().GetBelow<engine::MeshRenderer>()->values.Find(name)->numbers[0][0];
    }
};

}  // namespace

TEST_F(HeldTiles, ASlideIsDoneByWhoFollowsIt) {
    auto& tile = Press<SlideTile>(Chain(NoteDataType::Slide, {0, 1, 3}));
    EXPECT_TRUE(tile.isHit);
    EXPECT_EQ(hits, std::vector{HitPrecision::PERFECT});
    FollowUntil(0.75, tile);
    EXPECT_EQ(completed, 0);
    EXPECT_NEAR(tile.Progress(), 0.55f, 0.1f);
    FollowUntil(1.6, tile);
    EXPECT_EQ(completed, 1);
    EXPECT_GT(tile.Progress(), 0.99f);
    EXPECT_EQ(lost, 0);
}

TEST_F(HeldTiles, ASlideLeavesAFingerThatRests) {
    auto& tile = Press<SlideTile>(Chain(NoteDataType::Slide, {0, 3, 3}));
    // The finger rests in lane 0 while the strip runs to lane 3. The slide ends there with the
    // progress made so far, and lifting the finger later must not complete it a second time.
    WaitFor(1.2);
    EXPECT_EQ(completed, 1) << "it counts as far as it was held";
    EXPECT_GT(tile.Progress(), 0.1f);
    EXPECT_LT(tile.Progress(), 0.6f);
    Up();
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(lost, 0);
}

TEST_F(HeldTiles, WantTheirHeadToBeHit) {
    for (const NoteDataType type : {NoteDataType::Slide, NoteDataType::Trace_Tile, NoteDataType::Wavy}) {
        Begin({Chain(type, {1, 2}), Note(6, 2)});
        WaitFor(-0.2);
        TileBase& tile = *Core().activeTiles[0];
        // The head reaches up by tileSizeY: a touch 0.1 above that is refused, and one 0.1 below
        // it is taken.
        tile.Hit(tile.Position() + Vec3(0, tile.tileSizeY + 0.1f, 0));
        EXPECT_FALSE(tile.isHit) << ToString(type);
        tile.Hit(tile.Position() + Vec3(0, tile.tileSizeY - 0.1f, 0));
        EXPECT_TRUE(tile.isHit) << ToString(type);
        Core().Stop();
        // Without this the next pass would find the old tile at activeTiles[0].
        Core().CleanUpTiles();
    }
}

TEST_F(HeldTiles, CostTheRoundWhenNobodyComes) {
    for (const NoteDataType type : {NoteDataType::Slide, NoteDataType::Trace_Tile, NoteDataType::Wavy}) {
        const int before = lost;
        Begin({Chain(type, {1, 2}), Note(6, 2)});
        WaitFor(1);
        // Exactly one loss for an untouched tile, however many lanes its chain has.
        EXPECT_EQ(lost, before + 1) << ToString(type);
        Core().Stop();
        Core().CleanUpTiles();
    }
}

TEST_F(HeldTiles, ATraceIsDoneWhenItWasHeldToItsEnd) {
    auto& tile = Press<TileTrace>(Chain(NoteDataType::Trace_Tile, {0, 2, 1}));
    FollowUntil(1.2, tile);
    // Nearly at the end is not enough: a trace counts as completed only when its end is reached.
    EXPECT_EQ(completed, 0);
    EXPECT_TRUE(tile.IsHold());
    FollowUntil(1.7, tile);
    EXPECT_EQ(completed, 1);
    EXPECT_FALSE(tile.IsHold());
    EXPECT_EQ(lost, 0);
}

TEST_F(HeldTiles, AWaveIsDoneByWhoSwaysWithIt) {
    auto& tile = Press(Chain(NoteDataType::Wavy, {1, 2, 1}));
    FollowUntil(1.3, tile);
    EXPECT_EQ(completed, 0);
    FollowUntil(1.7, tile);
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(lost, 0);
}

TEST_F(HeldTiles, ATraceLeavesAFingerThatRests) {
    auto& tile = Press<TileTrace>(Chain(NoteDataType::Trace_Tile, {0, 3}));
    WaitFor(0.3);
    EXPECT_TRUE(tile.IsHold());
    WaitFor(0.9);
    EXPECT_FALSE(tile.IsHold());
    // Unlike a slide, a trace that the finger slips off is not completed. It does not cost the
    // round either; it just stops ticking, which the equal number of hits shows.
    EXPECT_EQ(completed, 0);
    const std::size_t ticks = hits.size();
    WaitFor(1.5);
    EXPECT_EQ(hits.size(), ticks);
    EXPECT_EQ(lost, 0);
}

TEST_F(HeldTiles, AreHeldByARestingFingerExactlyWhileItIsOverThem) {
    for (const NoteDataType type : {NoteDataType::Trace_Tile, NoteDataType::Wavy}) {
        auto& tile = Press<TileDragBase>(Chain(type, {0, 3, 0}));
        const float x = Core().GetXByLane(0);
        while (tile.IsHold()) {
            // Read before the frame, while IsHold is read after it: the tile decides by where the
            // strip was when the frame began. The hold may end neither a frame earlier nor a frame
            // later than the contact.
            const bool isOver = tile._polygonCollider->Contains({x, Core().perfectLine->Position().y});
            Frames();
            ASSERT_EQ(tile.IsHold(), isOver) << ToString(type) << " at " << Core().elapsedTime;
        }
        // Makes sure that the finger did hold for a while, and that it was dropped on the way out,
        // before the chain comes back to lane 0.
        EXPECT_GT(tile.GetCompletePercent(), 0.05f);
        EXPECT_LT(tile.GetCompletePercent(), 0.5f);
        Up();
    }
    EXPECT_EQ(completed, 0);
}

TEST_F(HeldTiles, AreDoneWhenLetGoOnlyInTheNewerLookButASlideAlways) {
    // Returns how many completions one early release adds, so 1 means that letting go counts as
    // done and 0 that it does not.
    const auto isDone = [&](NoteDataType type) {
        const int before = completed;
        Press(Chain(type, {1, 1, 2}));
        WaitFor(0.2);
        Up();
        return completed - before;
    };
    EXPECT_EQ(isDone(NoteDataType::Trace_Tile), 1);
    EXPECT_FALSE(Core().activeTiles[0]->Active()) << "it is gone at once";
    // Affects the tiles pressed from here on, which lets one test compare both looks.
    UseOlderLook();
    EXPECT_EQ(isDone(NoteDataType::Trace_Tile), 0);
    EXPECT_TRUE(Core().activeTiles[0]->Active());
    const int score = TheCounter().score;
    EXPECT_EQ(isDone(NoteDataType::Slide), 1);
    EXPECT_EQ(TheCounter().score - score, 5 + 6) << "its tap, and a point for each tile of its whole length";
}

TEST_F(HeldTiles, TakeNoFingerBack) {
    // In the newer look letting go would complete the trace, and that would hide whether a
    // returning finger is ignored.
    UseOlderLook();
    for (const NoteDataType type : {NoteDataType::Slide, NoteDataType::Trace_Tile}) {
        const TileBase& tile = Press(Chain(type, {0, 0, 0}));
        WaitFor(0.2);
        Move(OnLine(3));
        // Taken as soon as the finger has left for lane 3. Coming back, lifting and pressing again
        // must change none of the three values.
        const std::tuple left(tile.GetCompletePercent(), completed, TheCounter().score);
        Move(OnLine(0));
        WaitFor(0.5);
        Up();
        Down(OnLine(0));
        WaitFor(1.6);
        Up();
        EXPECT_EQ(std::tuple(tile.GetCompletePercent(), completed, TheCounter().score), left) << ToString(type);
    }
    EXPECT_EQ(lost, 0);
}

TEST_F(HeldTiles, StandStillInAPauseAndEndItWhenTouched) {
    const TileBase& tile = Press(Chain(NoteDataType::Trace_Tile, {1, 1, 1}));
    WaitFor(0.5);
    engine::TheWorld().SendPaused(true);
    engine::TheWorld().SendPaused(false);
    const float held = tile.GetCompletePercent();
    // The pause is over, but the play waits for a touch: 200 frames pass and the held share stays
    // the same.
    Frames(200);
    EXPECT_EQ(tile.GetCompletePercent(), held);
    EXPECT_FALSE(Core().isPlaying);
    // A second finger, as the first has not been lifted. It starts the play again, and the trace
    // can still be held to its end.
    Down(OnLine(1), 2);
    EXPECT_TRUE(Core().isPlaying);
    WaitFor(1.2);
    EXPECT_EQ(completed, 0);
    WaitFor(1.6);
    EXPECT_EQ(completed, 1);
}

TEST_F(HeldTiles, StopTickingWhenAFingerAboveTheirHeadLetsGo) {
    TileBase& tile = Await(Chain(NoteDataType::Trace_Tile, {1, 1}));
    int ticks = 0;
    tile.OnTileHold += [&](TileBase&, Vec3) { ++ticks; };
    // Eight units above the tile's position is beyond the head but still on the strip, so the tile
    // is held without being hit. Lifting has to end this hold too, or ticks would come with no
    // finger down.
    Down(OnScreen(tile.Position() + Vec3(0, 8, 0)));
    EXPECT_FALSE(tile.isHit);
    EXPECT_TRUE(tile.IsHold());
    Up();
    Frames(15);
    EXPECT_EQ(ticks, 0);
}

TEST_F(HeldTiles, LeaveTheTapsBesideASlideToTheTilesThere) {
    Begin({Chain(NoteDataType::Slide, {1, 1, 1}), Note(0.75f, 2), Note(6, 2)});
    WaitFor(0);
    Down(OnLine(1));
    WaitFor(0.75);
    Down(OnLine(2), 2);
    Up(2);
    // One hit is for the start of the slide and one for the note in lane 2. The single completion
    // is the note's, so the second finger has not disturbed the slide.
    EXPECT_EQ(hits, std::vector(2, HitPrecision::PERFECT));
    EXPECT_EQ(completed, 1) << "the slide is still held";
}

TEST_F(HeldTiles, DissolveWhereTheFingerIsOrShrinkWithoutALightThere) {
    auto& lit = Press<TileTrace>(Chain(NoteDataType::Trace_Tile, {1, 1}));
    WaitFor(0.5);
    EXPECT_NEAR(ShaderValue(lit, "_WipeYpos"), 0.65f, 0.02f) << "a quarter up the screen";
    Up();

    auto& bare = Await<TileTrace>(Chain(NoteDataType::Trace_Tile, {1, 1}));
    // The value of a tile that nobody has touched yet.
    EXPECT_EQ(ShaderValue(bare, "_WipeYpos"), 2);
    // Without the particles the strip is not dissolved by the shader. Its mesh gets shorter
    // instead, and the lowest vertex rises by the share of the length that was held.
    bare._holdParticleSystem = nullptr;
    Down(OnLine(1));
    WaitFor(0.5);
    const engine::Mesh& mesh = *bare.Owner().GetBelow<engine::MeshRenderer>()->mesh;
    EXPECT_NEAR(mesh.vertices.front().y, bare.CurrentLength() * bare.GetCompletePercent(), 0.02f);
}

TEST_F(HeldTiles, ATraceBendsOverWithinThreeUnits) {
    NotePtr note = Chain(NoteDataType::Trace_Tile, {0, 2});
    // The first stretch is 5 units long and the second 4. The strip runs straight up to 5 and then
    // bends over within 3 units, so it is still in lane 0 at 3, halfway to lane 2 at 6.5, and
    // there by 8.9.
    note->segmentNoteDuration = {5 / 19.2f, 4 / 19.2f};
    const TileBase& tile = Await(note);
    const auto laneAt = [&](float y) {
        // Turns a place into a lane number, counted from the lane in which the tile starts.
        return (tile.GetPosXByY(tile.Position().y + y) - tile.startX) / tile.tileSizeX;
    };
    EXPECT_NEAR(laneAt(3), 0, 0.01f);
    EXPECT_NEAR(laneAt(6.5f), 1, 0.01f);
    EXPECT_NEAR(laneAt(8.9f), 2, 0.01f);
}

TEST_F(HeldTiles, ASlideTakesItsShapeAndColoursFromAfar) {
    Do("config", {"{'defaultConfig': {'tileConfig': {'enable': true, 'sliderPercentY': 0.25, 'tiles': ["
                  "{'type': 'Holder', 'colors': ['red', '', 'facade', '#0F08', '#12345']}, {'type': 'Holder'}]}}}"});
    Singleton::GameConfigManager().SetDevMode(true);
    auto& tile = Await<SlideTile>(Chain(NoteDataType::Slide, {0, 1}));
    // The configured share is taken off the whole: 1 - 0.25 = 0.75.
    EXPECT_EQ(tile.modPercentY, 0.75f);

    auto& colorize = engine::Create("Colours").Add<TileColorize>();
    int found = 0;
    for (const char* type : {"holder", "Holder"}) colorize.Init(type, [&] { ++found; });
    EXPECT_EQ(found, 1);
    // Two of five entries are usable. The short form #0F08 has each digit doubled to 00FF0088,
    // while the empty text, the unknown word and the code with five digits are left out.
    const std::vector colors{engine::Color::FromHex("FF0000"), engine::Color::FromHex("00FF0088")};
    EXPECT_EQ(colorize.configItem->Colors(), colors);
    // The entry names no hold colour, so the plain default is returned.
    EXPECT_EQ(colorize.configItem->HoldColor(), engine::Color());

    MessageBus::Announce(
        {MessageBusType::CreativeThemeChange, CreativeThemeChangeEventData{colorize.configItem->colors}});
    // The tile was on the field before the colours were announced, so it has to take them over
    // while it is in play.
    Frames(2);
    EXPECT_EQ(tile.tileRenderer->lineMesh.pointColors, colors);
}

TEST_F(HeldTiles, ASlideThatIsLaidAnewShowsWhatWasHeld) {
    auto& tile = Press<SlideTile>(Chain(NoteDataType::Slide, {1, 1}));
    EXPECT_FALSE(tile.holdRenderer->Active());
    WaitFor(0.3);
    const float held = tile.Progress() * tile.ContentSize().y;
    // The lane is the same, but the strip is built again. The held part must come back at its old
    // height, which is the progress times the height of the content, and not start from nothing.
    tile.SetLane(1);
    Frames();
    EXPECT_NEAR(tile.holdRenderer->Vertices().back().y, held, 0.001f);
    Up();
    EXPECT_FALSE(tile.holdRenderer->Active());
}

TEST_F(HeldTiles, RibbonsZigZagAndFill) {
    auto& ribbon = engine::Create("Ribbon").Add<SlideTileRenderer>();
    ribbon.roundSegment = true;
    ribbon.lineMesh.pointColors = {{1, 0, 0, 1}, {0, 1, 0, 1}};
    ribbon.Init({0, 0, 0}, {3, 0, 0}, {1, 8.5f}, 4);
    ribbon.Build(true);
    Frames();
    // The ribbon changes sides every 4 units. With roundSegment the length of 8.5 is brought to
    // two whole segments, so it ends at 8.
    EXPECT_EQ(ribbon.lineMesh.meshPoints, (std::vector<Vec3>{{0, 0, 0}, {3, 4, 0}, {0, 8, 0}}));
    engine::Mesh& mesh = *ribbon.Owner().Get<engine::MeshRenderer>()->mesh;
    ribbon.lineMesh.SetAlpha(0.5f, mesh);
    // Three points share two colours, which repeat: red, green, and red again at the end. SetAlpha
    // changes the opacity and keeps the colour.
    EXPECT_EQ(mesh.colors.back(), engine::Color(1, 0, 0, 0.5f));
    EXPECT_EQ(mesh.uv.back().y, 0);
}

TEST_F(HeldTiles, ForgetWhatTheyWere) {
    const auto play = [&](NoteDataType type) {
        // The hits are cleared while completions are taken as a difference, so each round reports
        // only its own numbers.
        hits.clear();
        const int before = completed;
        Press<TileBase>(Chain(type, {1, 2}));
        WaitFor(0.4);
        Up();
        // Waits well past the release, so that a late tick or completion would still be counted.
        WaitFor(2);
        const int done = completed - before;
        Core().Stop();
        Core().CleanUpTiles();
        return std::pair(hits.size(), done);
    };
    for (const NoteDataType type : {NoteDataType::Slide, NoteDataType::Trace_Tile, NoteDataType::Wavy}) {
        const auto first = play(type);
        // Three more rounds must end just like the first; they would not if a tile carried
        // something over from an earlier one.
        for (int i = 0; i < 3; ++i) EXPECT_EQ(play(type), first) << ToString(type);
    }
}

TEST_F(HeldTiles, AreRibbonsCutAtTheirLength) {
    engine::Mesh& mesh = engine::Mesh::Make();
    LineMesh ribbon;
    ribbon.width = 2;
    ribbon.limitY = 15;
    ribbon.points = {{0, 0, 0}, {0, 0, 0}, {4, 10, 0}, {0, 20, 0}, {0, 30, 0}};
    ribbon.Build(mesh);
    EXPECT_EQ(mesh.vertices.size(), 8u);
    EXPECT_EQ(ribbon.meshPoints.size(), 3u);
    // The repeated first point is dropped. The cut at 15 lies halfway between (4, 10) and (0, 20),
    // so x is 2 there, and with a width of 2 the last vertex stands one unit further, at 3.
    EXPECT_EQ(ribbon.endPosition, Vec3(2, 15, 0));
    EXPECT_EQ(mesh.vertices.back(), Vec3(3, 15, 0));
    // Halfway from (0, 0) to (4, 10), hence 2.
    EXPECT_EQ(LineMesh::XAt(ribbon.meshPoints, 5), 2);

    // An end that does not stretch begins before the last bend when that is too near.
    ribbon.points = {{0, 0, 0}, {0, 10, 0}, {4, 14, 0}};
    ribbon.limitY = 12;
    ribbon.offsetY = 4;
    ribbon.uvOffsetY = 0.5f;
    ribbon.Build(mesh);
    // The end is 4 units long and the cut is at 12, so it begins at 8, below the bend at 10. The
    // texture is at 0.5 there, at 0.75 on the bend after 2 of the 4 units, and at 1 at the cut.
    EXPECT_EQ(mesh.vertices[2].y, 8);
    EXPECT_EQ(mesh.uv[2].y, 0.5f);
    EXPECT_EQ(mesh.uv[4].y, 0.75f);
    EXPECT_EQ(mesh.uv.back().y, 1);
}

TEST_F(HeldTiles, SwingAsOftenAsTheirLanesChange) {
    Begin({Chain(NoteDataType::Wavy, {1, 2, 1, 2}), Note(6, 2)});
    const TileBase& tile = *Core().activeTiles[0];
    const auto& strip = *tile.Owner().GetBelow<TileWavyRenderer>();
    // Each change of lane is half a wave. Three changes make one and a half waves over the whole
    // height, so the strip reaches the other lane after one third and is back after two.
    EXPECT_NEAR(strip._waveLength, strip.Height() / 1.5f, 0.01f);
    EXPECT_NEAR(strip.GetPositionAtHeight(0).x, 0, 0.01f);
    EXPECT_NEAR(strip.GetPositionAtHeight(1 / 3.0f).x, tile.tileSizeX, 0.05f);
    EXPECT_NEAR(strip.GetPositionAtHeight(2 / 3.0f).x, 0, 0.05f);
}

TEST_F(HeldTiles, OnlyNotesToHoldTakeTheHoldersColours) {
    Do("config", {"{'defaultConfig': {'tileConfig': {'enable': true, 'tiles': ["
                  "{'type': 'holder', 'colors': ['red', 'blue'], 'holdColor': 'lime'}]}}}"});
    auto& tile = Await<TileLong>(Long(0, 1, 1, NoteDataType::Hold));
    EXPECT_TRUE(tile.spriteLong->material);
    // The first colour belongs to the bottom and the second to the top.
    EXPECT_EQ(tile.spriteGradient->bottom, engine::Color(1, 0, 0, 1));
    EXPECT_EQ(tile.spriteGradient->top, engine::Color(0, 0, 1, 1));
    EXPECT_EQ(tile.holdLayer->color, engine::Color(0, 1, 0, 1));

    // The same tile is set up again with a long note that is not to be held. The material and the
    // hold colour of the last note have to go.
    tile.Setup(Long(0, 1, 1), {0, 0, tile.tileSizeX, tile.tileSizeY, tile.cameraSpeed, 1, tile.syncPos});
    EXPECT_FALSE(tile.spriteLong->material);
    EXPECT_EQ(tile.holdLayer->color, engine::Color());
}

TEST_F(HeldTiles, GiveTheCameraBackWhenTheyAreTakenFromUnderTheFinger) {
    int zoomsBack = 0;
    Core().Signals()->Subscribe<StopCameraZoomSignal>({[&](const StopCameraZoomSignal&) { ++zoomsBack; }});
    Core().ReuseTile(Press(Chain(NoteDataType::Wavy, {1, 2})));
    Up();
    // The tile is taken away while the finger is still down, and the finger is lifted afterwards.
    // Together they must stop the zoom once: not at all would leave the camera zoomed, and twice
    // would be one signal too many.
    EXPECT_EQ(zoomsBack, 1);
}

TEST_F(HeldTiles, ATraceKeepsItsHeadOnItsStripWhenItIsMoved) {
    TileBase& tile = Await(Chain(NoteDataType::Trace_Tile, {1, 2}));
    tile.UpdateLanePos(3, Core().GetXByLane(3));
    const engine::Vec3 head = tile.sprite->Owner().Position();
    // The head stands at some height of a slanting strip, so its place is compared with the strip
    // at that height and not with the middle of lane 3.
    EXPECT_NEAR(head.x, tile.GetPosXByY(head.y), 0.01f);
}

#include "../gameplay/Fingers.h"
#include "engine/draw/Mesh.h"
#include "game/tiles/held/LineMesh.h"
#include "game/tiles/held/SlideTile.h"
#include "game/tiles/held/TileTrace.h"
#include "game/tiles/held/TileTraceRenderer.h"
#include "game/tiles/held/TileWavyRenderer.h"

using namespace game;
using engine::Vec3;

namespace {

struct HeldTiles : Fingers {
    // Of a second and more: half a second in each lane.
    static NotePtr Chain(NoteDataType type, std::vector<int> lanes) {
        const int count = static_cast<int>(lanes.size());
        const float seconds = static_cast<float>(count) / 2;
        NotePtr note = Long(0, seconds, lanes[0], type);
        note->segmentNoteDuration = std::vector<float>(lanes.size(), 0.5f);
        if (type == NoteDataType::Slide) {
            note->segmentLane = lanes;
            note->segmentMidi = std::vector<int>(lanes.size(), 480);
            note->segmentDurationScaled = note->segmentNoteDuration;
            note->laneSlider = lanes.back();
        } else {
            note->segmentLane = std::vector<int>(lanes.begin() + 1, lanes.end());
        }
        return note;
    }
    template <class T>
    T& Press(NotePtr note) {
        const int lane = note->laneIndex;
        Begin({note, Note(6, 2)});
        WaitFor(0);
        Down(OnLine(lane));
        return dynamic_cast<T&>(*Core().activeTiles[0]);
    }
    // Along the strip, at the height of the line.
    template <class Where>
    void FollowUntil(double time, Where x) {
        while (Core().elapsedTime < time && !Core().isEnded) {
            const float y = Core().perfectLine->Position().y;
            Move(OnScreen({x(y), y, 0}));
        }
    }
};

}  // namespace

TEST_F(HeldTiles, ASlideIsDoneByWhoFollowsIt) {
    auto& tile = Press<SlideTile>(Chain(NoteDataType::Slide, {0, 1, 3}));
    EXPECT_TRUE(tile.isHit);
    EXPECT_EQ(hits, std::vector{HitPrecision::PERFECT});
    FollowUntil(0.75, [&](float y) { return tile.GetPosXByY(y); });
    EXPECT_EQ(completed, 0);
    EXPECT_NEAR(tile.Progress(), 0.55f, 0.1f);
    FollowUntil(1.6, [&](float y) { return tile.GetPosXByY(y); });
    EXPECT_EQ(completed, 1);
    EXPECT_GT(tile.Progress(), 0.99f);
    EXPECT_EQ(lost, 0);
}

TEST_F(HeldTiles, ASlideLeavesAFingerThatRests) {
    auto& tile = Press<SlideTile>(Chain(NoteDataType::Slide, {0, 3, 3}));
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
        tile.Hit(tile.Position() + Vec3(0, tile.tileSizeY + 0.1f, 0));
        EXPECT_FALSE(tile.isHit) << ToString(type);
        tile.Hit(tile.Position() + Vec3(0, tile.tileSizeY - 0.1f, 0));
        EXPECT_TRUE(tile.isHit) << ToString(type);
        Core().Stop();
        Core().CleanUpTiles();
    }
}

TEST_F(HeldTiles, CostTheRoundWhenNobodyComes) {
    for (const NoteDataType type : {NoteDataType::Slide, NoteDataType::Trace_Tile, NoteDataType::Wavy}) {
        const int before = lost;
        Begin({Chain(type, {1, 2}), Note(6, 2)});
        WaitFor(1);
        EXPECT_EQ(lost, before + 1) << ToString(type);
        Core().Stop();
        Core().CleanUpTiles();
    }
}

TEST_F(HeldTiles, ATraceIsDoneWhenItWasHeldToItsEnd) {
    auto& tile = Press<TileTrace>(Chain(NoteDataType::Trace_Tile, {0, 2, 1}));
    const auto x = [&](float y) {
        const auto& line = tile._tileTraceRenderer->SmoothedPoints();
        return tile.Position().x + LineMesh::XAt(line, y - tile.Position().y).value_or(line.back().x);
    };
    FollowUntil(1.2, x);
    EXPECT_EQ(completed, 0);
    EXPECT_TRUE(tile.IsHold());
    FollowUntil(1.7, x);
    EXPECT_EQ(completed, 1);
    EXPECT_FALSE(tile.IsHold());
    EXPECT_EQ(lost, 0);
}

TEST_F(HeldTiles, AWaveIsDoneByWhoSwaysWithIt) {
    auto& tile = Press<TileBase>(Chain(NoteDataType::Wavy, {1, 2, 1}));
    const auto& strip = *tile.Owner().GetBelow<TileWavyRenderer>();
    const auto x = [&](float y) {
        return tile.Position().x + strip.GetShapeAt((y - tile.Position().y) / strip.Height()).place.x;
    };
    FollowUntil(1.3, x);
    EXPECT_EQ(completed, 0);
    FollowUntil(1.7, x);
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(lost, 0);
}

TEST_F(HeldTiles, ATraceLeavesAFingerThatRests) {
    auto& tile = Press<TileTrace>(Chain(NoteDataType::Trace_Tile, {0, 3}));
    WaitFor(0.3);
    EXPECT_TRUE(tile.IsHold());
    WaitFor(0.9);
    EXPECT_FALSE(tile.IsHold());
    EXPECT_EQ(completed, 0);
    const std::size_t ticks = hits.size();
    WaitFor(1.5);
    EXPECT_EQ(hits.size(), ticks);
    EXPECT_EQ(lost, 0);
}

TEST_F(HeldTiles, ForgetWhatTheyWere) {
    const auto play = [&](NoteDataType type) {
        hits.clear();
        const int before = completed;
        Press<TileBase>(Chain(type, {1, 2}));
        WaitFor(0.4);
        Up();
        WaitFor(2);
        const int done = completed - before;
        Core().Stop();
        Core().CleanUpTiles();
        return std::pair(hits.size(), done);
    };
    for (const NoteDataType type : {NoteDataType::Slide, NoteDataType::Trace_Tile, NoteDataType::Wavy}) {
        const auto first = play(type);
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
    EXPECT_EQ(ribbon.endPosition, Vec3(2, 15, 0));
    EXPECT_EQ(mesh.vertices.back(), Vec3(3, 15, 0));
    EXPECT_EQ(LineMesh::XAt(ribbon.meshPoints, 5), 2);

    // An end that does not stretch begins before the last bend when that is too near.
    ribbon.points = {{0, 0, 0}, {0, 10, 0}, {4, 14, 0}};
    ribbon.limitY = 12;
    ribbon.offsetY = 4;
    ribbon.uvOffsetY = 0.5f;
    ribbon.Build(mesh);
    EXPECT_EQ(mesh.vertices[2].y, 8);
    EXPECT_EQ(mesh.uv[2].y, 0.5f);
    EXPECT_EQ(mesh.uv[4].y, 0.75f);
    EXPECT_EQ(mesh.uv.back().y, 1);
}

TEST_F(HeldTiles, SwingAsOftenAsTheirLanesChange) {
    Begin({Chain(NoteDataType::Wavy, {1, 2, 1, 2}), Note(6, 2)});
    const TileBase& tile = *Core().activeTiles[0];
    const auto& strip = *tile.Owner().GetBelow<TileWavyRenderer>();
    EXPECT_NEAR(strip._waveLength, strip.Height() / 1.5f, 0.01f);
    EXPECT_NEAR(strip.GetPositionAtHeight(0).x, 0, 0.01f);
    EXPECT_NEAR(strip.GetPositionAtHeight(1 / 3.0f).x, tile.tileSizeX, 0.05f);
    EXPECT_NEAR(strip.GetPositionAtHeight(2 / 3.0f).x, 0, 0.05f);
}

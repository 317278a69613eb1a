#include "game/gameplay/engine/LaneChoice.h"

#include "PlayField.h"
#include "engine/base/math/Random.h"
#include "engine/space/BoxCollider.h"

using namespace game;

namespace {

struct Lanes : PlayField {
    static NotePtr Free(float time) {
        NotePtr note = Note(time);
        note->forceLanePos = false;
        return note;
    }
    static NotePtr FreeSlide(float time, int from, int to, NoteDataType type, int bends) {
        NotePtr note = Free(time);
        note->type = type;
        note->laneIndex = from;
        note->laneSlider = to;
        note->duration = note->durationScaleApplied = 1;
        const auto count = static_cast<std::size_t>(bends);
        note->segmentLane.emplace(count, to);
        note->segmentMidi.emplace(count, bends == 1 ? 960 : 120);
        note->segmentDurationScaled.emplace(count, 1.0f / static_cast<float>(bends));
        return note;
    }
    static std::vector<int> OnField() {
        std::vector<int> lanes;
        for (const auto& tile : Core().activeTiles) lanes.push_back(tile->lane);
        return lanes;
    }
};

}  // namespace

TEST_F(Lanes, OfNeighboursAreNeverTheSame) {
    NoteList notes;
    for (int i = 0; i < 18; ++i) notes.push_back(Free(static_cast<float>(i) * 0.25f));
    for (std::uint64_t seed = 0; seed < 20; ++seed) {
        engine::TheRandom().Seed(seed);
        Prepare(notes, 10);
        const std::vector<int> lanes = OnField();
        ASSERT_EQ(lanes.size(), 18u);
        for (std::size_t i = 1; i < lanes.size(); ++i) EXPECT_NE(lanes[i] % 2, lanes[i - 1] % 2);
        Core().Stop();
    }
}

TEST_F(Lanes, OfTilesThatAreNotInTheChart) {
    Prepare(Beats(2, 1), 10);
    TileBase& tile = *Core().activeTiles[0];
    Core().Spawner().SetupTile(tile, Note(1), 3, 5, 6, 1);
    EXPECT_EQ(tile.Position().x, Core().GetXByLane(3));
    EXPECT_EQ(tile.Position().y, 5);
    EXPECT_EQ(tile.hit_box->Size().y, 6);
    EXPECT_EQ(tile.globalIndex, 2);

    LaneChoice lanes;
    EXPECT_EQ(lanes.GetLaneInHoldTile(2, 3), 2);
    lanes.previousLanes = 2;
    EXPECT_EQ(lanes.GetLaneInHoldTile(0, 1), 3);
}

TEST_F(Lanes, BoundToANoteMoveThoseBeforeIt) {
    NoteList notes{Free(0), Free(0.25f), Free(0.5f), Note(0.75f, 1)};
    for (int i = 0; i < 3; ++i) notes[static_cast<std::size_t>(i)]->laneIndex = 2 - i;  // 2, 1, 0 in the chart
    for (std::uint64_t seed = 0; seed < 20; ++seed) {
        engine::TheRandom().Seed(seed);
        Prepare(notes, 10);
        const std::vector<int> lanes = OnField();
        EXPECT_EQ(lanes[3], 1);
        EXPECT_EQ(lanes[2], 0);
        EXPECT_NE(lanes[1], lanes[2]);
        Core().Stop();
    }
}

TEST_F(Lanes, OfAPairAreTwoApart) {
    NoteList notes;
    for (int i = 0; i < 8; ++i) {
        notes.push_back(Free(static_cast<float>(i / 2)));
        notes.back()->type = NoteDataType::Dual_Single;
    }
    Prepare(notes, 10);
    const std::vector<int> lanes = OnField();
    for (std::size_t i = 0; i < lanes.size(); i += 2) EXPECT_EQ(std::abs(lanes[i] - lanes[i + 1]), 2);
}

// Where the chart leaves the first lane open, the others of a slide follow from it.
TEST_F(Lanes, OfSlidesAreOnTheField) {
    const auto endOf = [](const TileBase& tile) { return tile.GetPosXByY(tile.GetYTop() - 0.1f); };
    for (std::uint64_t seed = 0; seed < 20; ++seed) {
        engine::TheRandom().Seed(seed);
        const int bends = seed % 2 == 0 ? 1 : 2;
        Prepare({FreeSlide(0, 0, 3, NoteDataType::Slide, bends), FreeSlide(1, 3, 0, NoteDataType::Dual_Slide, bends),
                 FreeSlide(1, 1, 2, NoteDataType::Dual_Slide, bends)},
                10);
        const auto& tiles = Core().activeTiles;
        for (const auto& tile : tiles) {
            EXPECT_GT(endOf(*tile), Core().left->Position().x);
            EXPECT_LT(endOf(*tile), Core().right->Position().x);
        }
        if (bends == 1) {
            EXPECT_NEAR(std::abs(endOf(*tiles[1]) - endOf(*tiles[2])), 2 * Core().tileSizeX, 0.1f)
                << "a lane for each hand";
        }
        Core().Stop();
    }
}

TEST_F(Lanes, OfTwoHandsStayOnTheirSides) {
    NoteList notes;
    for (int i = 0; i < 16; ++i) {
        notes.push_back(Free(static_cast<float>(i) * 0.25f));
        notes.back()->inCompanionPhase = true;
        notes.back()->nodeID = i % 4 == 0 ? 84 : 97;
    }
    for (std::uint64_t seed = 0; seed < 20; ++seed) {
        engine::TheRandom().Seed(seed);
        Prepare(notes, 10);
        for (const auto& tile : Core().activeTiles) {
            const bool outside = tile->lane == 0 || tile->lane == 3;
            if (tile->noteData->nodeID == 84) EXPECT_TRUE(outside);
            EXPECT_GE(tile->lane, 0);
            EXPECT_LE(tile->lane, 3);
        }
        Core().Stop();
    }
}

// The jar's ladder: what is paid, in which order, and what a restart keeps.
#include "../player/PlayerRun.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/liveops/notes/NoteCollectionModel.h"

using namespace game;

namespace {

struct Jar : PlayerRun {
    static NoteCollectionConfig Ladder(std::initializer_list<int> steps) {
        NoteCollectionConfig config;
        for (const int notes : steps) config.MileStones.push_back({notes, {std::to_string(notes), "", 0}});
        return config;
    }
    bool Claim() {
        const bool isPaid = !model.Take(true).empty();
        model.Save();
        return isPaid;
    }
    void Restart(std::initializer_list<int> steps) {
        model = NoteCollectionModel();
        model.Load(Ladder(steps));
    }
    NoteCollectionModel model;
};

}  // namespace

TEST_F(Jar, PaysEachStepOnceAlsoAfterRestarts) {
    model.Load(Ladder({100, 50, 200}));
    model.Data.NoteCount = 400;
    model.Save();
    for (const int step : {50, 100, 200}) {
        Restart({100, 50, 200});
        EXPECT_EQ(model.GetCurrentMileStone().NoteCount, step);
        EXPECT_TRUE(Claim());
    }
    Restart({100, 50, 200});
    EXPECT_EQ(model.GetCurrentProgressCount(), 50);
    EXPECT_FALSE(Claim());
    model.Data.NoteCount = 800;
    EXPECT_TRUE(Claim());
    EXPECT_TRUE(Claim());
    Restart({100, 50, 200});
    EXPECT_FALSE(Claim());
    EXPECT_EQ(model.GetCurrentProgressCount(), 50);
    EXPECT_EQ(model.GetTotalMilestoneCompleted(), 5);
}

TEST_F(Jar, PaysAllAtOnceWithFiveRepeatsAtMost) {
    model.Load(Ladder({50, 100, 200}));
    model.Data.NoteCount = 350 + 1500;
    EXPECT_EQ(model.Take(false).size(), 8u);
    EXPECT_EQ(model.GetCurrentProgressCount(), 500);
    EXPECT_EQ(model.Take(false).size(), 2u);
    EXPECT_EQ(model.GetCurrentProgressCount(), 100);
}

TEST_F(Jar, AFileWithoutWaitingRewardsHasPaidWhatWasReached) {
    GenericSaveLoad::SaveObjectToFile(NoteCollectionData{0, 180, 0}, NoteCollectionModel::SERVICE_DATA);
    Restart({50, 100, 200});
    EXPECT_EQ(model.GetCurrentMileStone().NoteCount, 200);
    EXPECT_EQ(model.GetCurrentProgressCount(), 30);
    Restart({500});  // before anything else was collected
    EXPECT_EQ(model.GetCurrentProgressCount(), 30);
}

// Another phone of the account may have that version, which neither reads nor writes what was spent.
TEST_F(Jar, AnEarlierVersionKnowsWhatWaits) {
    model.Load(Ladder({50, 100}));
    model.Data.NoteCount = 370;
    model.Save();
    for (const int left : {370, 320, 220, 120}) {
        auto record = *GenericSaveLoad::LoadSavedObject<NoteCollectionData>(NoteCollectionModel::SERVICE_DATA);
        record.SpentCount = -1;
        GenericSaveLoad::SaveObjectToFile(record, NoteCollectionModel::SERVICE_DATA);
        Restart({50, 100});
        EXPECT_EQ(model.GetCurrentProgressCount(), left);
        EXPECT_TRUE(Claim());
    }
    EXPECT_FALSE(Claim());
}

TEST_F(Jar, AnotherLadderCountsOnlyWhatWasNotPaidFor) {
    model.Load(Ladder({50}));
    model.Data.NoteCount = 217;
    for (int claim = 0; claim < 4; ++claim) EXPECT_TRUE(Claim());
    Restart({20, 30});
    EXPECT_FALSE(Claim());
    Restart({300});
    EXPECT_EQ(model.GetCurrentProgressCount(), 17);
}

TEST_F(Jar, StandsAnyLadder) {
    EXPECT_THROW(model.Load(Ladder({})), std::exception);
    EXPECT_THROW(model.Load(Ladder({0, -5})), std::exception);
    model.Load(Ladder({0, 2'000'000'000, -7, 2'000'000'000}));
    model.Data.NoteCount = 2'147'483'647;
    EXPECT_TRUE(Claim());
    EXPECT_FALSE(Claim());
    Restart({5});
    EXPECT_EQ(model.GetCurrentMileStone().NoteCount, 5);
}

// Who stands where on the lake, and how many fall.
#include "../TestRun.h"
#include "engine/scene/Entity.h"
#include "game/liveops/lavaquest/stage/LavaQuestScreenController.h"

using namespace game;

TEST_F(TestRun, TheCrowdStandsInRowsThatGrow) {
    auto& lake = engine::Create("Lake").Add<LavaQuestScreenController>();
    lake._randomOffsetRange = 0;
    const auto rowsOf = [&](int count) {
        std::map<float, int> rows;
        for (const auto& info : lake.GetSpawnInfos({0, 1}, count, 0.5f)) ++rows[info.Position.y];
        std::vector<int> sizes;
        for (const auto& [y, size] : rows) sizes.push_back(size);
        return sizes;
    };
    EXPECT_EQ(rowsOf(30), (std::vector{1, 3, 5, 7, 9, 5}));
    EXPECT_EQ(rowsOf(7), (std::vector{1, 3, 3}));
    EXPECT_TRUE(rowsOf(0).empty());
    const auto front = lake.GetSpawnInfos({2, 1}, 4, 0.5f);
    EXPECT_EQ(front[0].Position, engine::Vec2(2, 1.5f));
    EXPECT_EQ(front[1].Position, engine::Vec2(0.5f, 3.5f));
    EXPECT_EQ(front[3].Position, engine::Vec2(3.5f, 3.5f));
    engine::Destroy(lake.Owner());
}

TEST_F(TestRun, ATenthIsLeftAfterAllLeaps) {
    int least = 99, most = 0;
    for (int i = 0; i < 500; ++i) {
        const int fallen = LavaQuestScreenController::GetRandomFailCount(6, 30);
        least = std::min(least, fallen);
        most = std::max(most, fallen);
        EXPECT_LE(LavaQuestScreenController::GetRandomFailCount(1, 30), 29);
    }
    EXPECT_EQ(least, 7);
    EXPECT_EQ(most, 12);
    EXPECT_EQ(LavaQuestScreenController::GetRandomFailCount(6, 1), 0);
    EXPECT_EQ(LavaQuestScreenController::GetRandomFailCount(0, 30), 0);
}

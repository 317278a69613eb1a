#include "engine/scene/Pool.h"

#include <gtest/gtest.h>

#include "engine/base/PerRun.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

struct PoolTest : testing::Test {
    ~PoolTest() override { PerRunBase::EndRun(); }
    Entity& spark = TheWorld().CreateDormant("spark");
    Entity& field = Create("field");
};

TEST_F(PoolTest, GivesTheLongestRestedCopyOnce) {
    Pool pool;
    spark.SetLocalPosition({1, 2, 0});
    Entity &first = pool.Take(spark, &field), &second = pool.Take(spark, &field);
    EXPECT_NE(&first, &second);
    first.SetLocalPosition({9, 9, 0});
    pool.Return(first);
    pool.Return(first);  // ignored: it would serve two at once
    pool.Return(second);
    EXPECT_FALSE(first.Active());
    EXPECT_EQ(&pool.Take(spark, &field), &first);
    EXPECT_EQ(first.LocalPosition(), Vec3(1, 2, 0));
    EXPECT_EQ(&pool.Take(spark, &field), &second);
    EXPECT_EQ(field.ChildCount(), 2u);
    Destroy(first);  // with its scene, say
    pool.Return(second);
    Entity& found = Create("found", &field);
    pool.Add(spark, found);
    EXPECT_FALSE(found.Active());
    EXPECT_EQ(&pool.Take(spark), &second);
    EXPECT_EQ(pool.Out(), 1u);
}

TEST_F(PoolTest, WithALimitTakesBackTheOldest) {
    Pool pool(2);
    pool.Prepare(spark, 1, &field);
    Entity &first = pool.Take(spark, &field), &second = pool.Take(spark, &field);
    EXPECT_EQ(&pool.Take(spark, &field), &first);
    EXPECT_EQ(&pool.Take(spark, &field), &second);
    EXPECT_EQ(pool.Out(), 2u);
    pool.ReturnAll();
    EXPECT_EQ(pool.Out(), 0u);
    pool.Clear();
    EXPECT_EQ(field.ChildCount(), 0u);
}

}  // namespace
}  // namespace engine

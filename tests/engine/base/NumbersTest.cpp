#include "engine/base/math/Numbers.h"

#include <gtest/gtest.h>

#include "engine/base/Checked.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/json/Json.h"
#include "engine/base/math/Noise.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/ParseNumber.h"

using namespace engine;

namespace {

TEST(Numbers, AreParsedOnlyFromAWholeText) {
    EXPECT_EQ(ParseNumber<int>("-12"), -12);
    EXPECT_EQ(ParseNumber<float>("1.5e2"), 150);
    for (const char* text : {"", "12 ", " 12", "+12", "1.5", "12px", "3000000000"}) {
        EXPECT_FALSE(ParseNumber<int>(text)) << text;
    }
}

TEST(Numbers, RoundAndCutAsPromised) {
    EXPECT_EQ(RoundToInt(2.5), 2);
    EXPECT_EQ(RoundToInt(-3.5), -4);
    EXPECT_EQ(RoundToEven(0.125, 2), 0.12);
    EXPECT_EQ(RoundAway(0.125, 2), 0.13);
    EXPECT_EQ(RoundAway(-2.5), -3);
    EXPECT_EQ(Truncate32(-2.9), -2);
    EXPECT_EQ(Truncate32(4294967296.0 + 5.7), 5);
    EXPECT_EQ(Truncate32(2147483648.0), std::numeric_limits<std::int32_t>::min());
    EXPECT_EQ(Truncate32(std::nan("")), 0);
    EXPECT_EQ(Truncate32(1e300), 0);
}

TEST(Numbers, NearlyEqualGrowsWithTheNumbers) {
    EXPECT_TRUE(NearlyEqual(0.1f + 0.2f, 0.3f));
    EXPECT_TRUE(NearlyEqual(0, 0));
    EXPECT_FALSE(NearlyEqual(0, 1e-30f));
    EXPECT_TRUE(NearlyEqual(1e6f, 1e6f + 0.5f));
    EXPECT_FALSE(NearlyEqual(1e6f, 1e6f + 2));
}

TEST(Random, KeepsToItsRanges) {
    Random random(7);
    std::set<int> drawn;
    for (int i = 0; i < 1000; ++i) {
        drawn.insert(random.Int(-1, 3));
        const float f = random.Float(2, 2.5f);
        EXPECT_TRUE(f >= 2 && f <= 2.5f);
    }
    EXPECT_EQ(drawn, (std::set{-1, 0, 1, 2}));
    EXPECT_EQ(random.Int(5, 5), 5);
    EXPECT_EQ(random.Float(3, 3), 3);
    random.Seed(7);
    Random again(7);
    EXPECT_EQ(random.Int(0, 1 << 30), again.Int(0, 1 << 30));
}

TEST(Noise, IsSmoothAndStaysBetween0And1) {
    float least = 1, most = 0;
    for (float x = -20; x < 20; x += 0.01f) {
        const float here = Noise(x, x * 0.3f);
        least = std::min(least, here);
        most = std::max(most, here);
        EXPECT_NEAR(here, Noise(x + 0.001f, x * 0.3f), 0.01);
    }
    EXPECT_LT(least, 0.3f);
    EXPECT_GT(most, 0.7f);
    EXPECT_EQ(Noise(3, -4), 0.5f);
}

TEST(OrderedMap, KeepsTheOrderOfAddingAndThrowsOnMisuse) {
    OrderedMap<std::string, int> map;
    int& first = map.Add("z", 1);
    map["a"] = 2;
    map["m"] = 3;
    EXPECT_THROW(map.Add("a", 5), std::invalid_argument);
    EXPECT_THROW(map.At("b"), std::out_of_range);
    EXPECT_TRUE(map.Remove("a"));
    EXPECT_FALSE(map.Remove("a"));
    map["a"] = 4;
    OrderedMap<std::string, int> copy = map;
    first = 9;
    EXPECT_EQ(WriteJson(map), R"({"z":9,"m":3,"a":4})");
    EXPECT_EQ(WriteJson(copy), R"({"z":1,"m":3,"a":4})");
    EXPECT_EQ(ToText(ReadJson(copy, R"({"m": 7, "b": 8})")), "");
    EXPECT_EQ(WriteJson(copy), R"({"z":1,"m":7,"a":4,"b":8})");
}

TEST(Checked, ThrowsInsteadOfGoingAstray) {
    CheckedStack<int> stack;
    EXPECT_THROW(stack.Pop(), std::out_of_range);
    EXPECT_THROW(stack.Top(), std::out_of_range);
    stack.Push(1);
    stack.Push(2);
    EXPECT_EQ(stack.Pop(), 2);
    CheckedList<int> list{1, 2, 3};
    EXPECT_THROW(list[3], std::out_of_range);
    EXPECT_THROW(list.RemoveAt(3), std::out_of_range);
    list.RemoveAt(0);
    EXPECT_EQ(WriteJson(list), "[2,3]");
}

}  // namespace

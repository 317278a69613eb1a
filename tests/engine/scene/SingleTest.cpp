#include "engine/scene/Single.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class Bank : public Single<Bank> {
    DESCRIBED(Bank)
};
class Guard : public Single<Guard, SingleRule{.search = false, .create = false, .only = true}> {
public:
    int claimed = 0;
    void OnClaimed() override { ++claimed; }
    DESCRIBED(Guard)
};
const bool registered = RegisterType<Bank>() && RegisterType<Guard>();

struct SingleTest : testing::Test {
    ~SingleTest() override { PerRunBase::EndRun(); }
};

TEST_F(SingleTest, IsFoundOrMadeForTheWholeRun) {
    Bank& placed = Create("hall").Add<Bank>();
    EXPECT_EQ(&Bank::Instance(), &placed);
    Destroy(placed.Owner());
    EXPECT_FALSE(Bank::Known());
    Bank& made = Bank::Instance();
    EXPECT_EQ(made.Owner().name, "Bank");
    TheWorld().RemoveScene(TheWorld().ActiveScene());
    EXPECT_EQ(Bank::Known(), &made);
}

TEST_F(SingleTest, TheFirstOneSendsLaterOnesAway) {
    EXPECT_FALSE(Guard::Find());
    EXPECT_THROW(Guard::Instance(), AbsentReference);
    Guard& first = Create("a").Add<Guard>();
    const Ref<Guard> second = Create("b").Add<Guard>();
    EXPECT_FALSE(second);
    EXPECT_EQ(first.claimed, 1);
    Destroy(first);
    EXPECT_EQ(Create("c").Add<Guard>().claimed, 1) << "the role is free again";
}

}  // namespace

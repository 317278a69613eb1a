#include <gtest/gtest.h>

#include "engine/base/AtLoad.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/World.h"
#include "engine/time/FrameLoop.h"

using namespace engine;

namespace {

class Recorder : public Component {
public:
    static inline std::string log;
    Ref<Entity> friendly;

protected:
    void OnCreated() override { log += 'C'; }
    void OnEnabled() override { log += 'E'; }
    void OnFirstFrame() override { log += '1'; }
    void OnFrame() override { log += 'F'; }
    void OnDisabled() override { log += 'D'; }
    void OnDestroyed() override { log += 'X'; }
    DESCRIBED(Recorder, friendly)
};
AT_LOAD(RegisterType<Recorder>());

struct EntityTest : testing::Test {
    EntityTest() { Recorder::log.clear(); }
    ~EntityTest() override { PerRunBase::EndRun(); }
};

TEST_F(EntityTest, HooksFollowTheObjectsLife) {
    Entity& e = Create("e");
    e.Add<Recorder>();
    EXPECT_EQ(Recorder::log, "CE");
    TheFrameLoop().Run(0.01);
    e.SetActive(false);
    TheFrameLoop().Run(0.01);
    e.SetActive(true);
    TheFrameLoop().Run(0.01);
    Ref<Entity> ref = e;
    Destroy(e);
    EXPECT_EQ(Recorder::log, "CE1FDEFDX");
    EXPECT_FALSE(ref);
    EXPECT_THROW(ref->SetActive(true), AbsentReference);
}

TEST_F(EntityTest, CopiesPointIntoThemselves) {
    Entity& original = Create("a");
    Entity& child = Create("b", &original);
    original.Add<Recorder>().friendly = child;
    Entity& copy = Copy(original);
    EXPECT_EQ(copy.Get<Recorder>()->friendly.Get(), copy.Find("b"));
}

TEST_F(EntityTest, PlaceSurvivesANewParent) {
    Entity& parent = Create("parent");
    parent.SetLocalPosition({10, 0, 0});
    parent.SetLocalScale({2, 2, 0});
    parent.SetLocalAngles({0, 0, 90});
    Entity& child = Create("child");
    child.SetPosition({10, 4, 0});
    child.SetParent(&parent);
    EXPECT_NEAR(child.LocalPosition().x, 2, 1e-5);
    EXPECT_NEAR(child.Position().y, 4, 1e-5);
    parent.SetLocalPosition({0, 0, 0});
    EXPECT_NEAR(child.Position().x, 0, 1e-5);
    child.SetLocalAngles({0, 0, 30});  // sheared from here on
    parent.SetLocalScale({2, 1, 0});
    Entity& grandchild = Create("grandchild", &child);
    grandchild.SetPosition({3, 4, 0});
    EXPECT_NEAR(grandchild.Position().x, 3, 1e-5);
    EXPECT_NEAR(grandchild.Position().y, 4, 1e-5);
    EXPECT_EQ(child.LocalPosition().z, 0);
}

TEST_F(EntityTest, ObjectAndComponentAreSwitchedApart) {
    Entity& e = Create("e");
    e.SetActive(false);
    auto& r = e.Add<Recorder>();
    r.SetEnabled(false);
    EXPECT_EQ(Recorder::log, "");
    e.SetActive(true);
    EXPECT_EQ(Recorder::log, "C") << "creation follows the object alone";
    r.SetEnabled(true);
    e.SetActive(false);
    r.SetEnabled(false);
    r.SetEnabled(true);
    EXPECT_EQ(Recorder::log, "CED");
    Destroy(r);
    EXPECT_EQ(Recorder::log, "CEDX");
    EXPECT_FALSE(e.Get<Recorder>());
}

// Gives its child away when it is switched off, its second one when it ends.
class Keeper : public Component {
public:
    Ref<Entity> first, second, saved;

protected:
    void OnDisabled() override { first->SetParent(saved.Get()); }
    void OnDestroyed() override { second->SetParent(saved.Get()); }
    DESCRIBED(Keeper, first, second, saved)
};
const bool keeperRegistered = RegisterType<Keeper>();

TEST_F(EntityTest, WhatAHookMovesOutOfADyingTreeSurvives) {
    Entity& saved = Create("saved");
    Entity& tree = Create("tree");
    auto& keeper = tree.Add<Keeper>();
    keeper.saved = saved;
    keeper.first = Create("first", &tree);
    keeper.second = Create("second", &tree);
    const Ref<Recorder> first = keeper.first->Add<Recorder>();
    const Ref<Entity> second = keeper.second;
    const Ref<Entity> third = Create("third", &tree);
    Destroy(tree);
    EXPECT_FALSE(third);
    EXPECT_TRUE(second);
    EXPECT_EQ(saved.ChildCount(), 2u);
    ASSERT_TRUE(first);
    EXPECT_TRUE(first->Active());
    TheFrameLoop().Run(0.01);
    EXPECT_EQ(Recorder::log.back(), 'F');
    EXPECT_EQ(Recorder::log.find('X'), std::string::npos);
}

TEST_F(EntityTest, CopiesArePreparedBeforeTheirCreation) {
    Entity& source = TheWorld().CreateDormant("source");
    source.Add<Recorder>();
    Entity& hidden = TheWorld().CreateDormant("hidden", &source);
    hidden.SetActive(false);
    hidden.Add<Recorder>();
    TheWorld().Copy(source, nullptr, [](Entity& copy) {
        EXPECT_EQ(Recorder::log, "");
        EXPECT_EQ(copy.GetAllBelow<Recorder>(Inactive::Include).size(), 2u) << "inactive ones, too";
    });
    EXPECT_EQ(Recorder::log, "CE");
    EXPECT_THROW(TheWorld().Copy(source, nullptr, [](Entity&) { throw std::runtime_error("broken"); }),
                 std::runtime_error);
    EXPECT_EQ(TheWorld().Roots().size(), 1u) << "a copy that cannot be prepared goes again";
}

TEST_F(EntityTest, AnErrorInAHookIsLoggedWithItsObjectAndTheFrameGoesOn) {
    LogCapture log;
    Entity& e = Create("e");
    auto& keeper = Create("child", &e).Add<Keeper>();
    keeper.SetEnabled(false);  // its references are absent
    EXPECT_TRUE(log.Has("Keeper.OnDisabled of e/child failed"));
}

}  // namespace

#include <gtest/gtest.h>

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
const bool registered = RegisterType<Recorder>();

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
    EXPECT_EQ(child.LocalPosition().z, 0);
}

}  // namespace

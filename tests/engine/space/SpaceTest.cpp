#include "engine/space/Space.h"

#include <gtest/gtest.h>

#include "engine/base/AtLoad.h"
#include "engine/scene/World.h"
#include "engine/space/Body.h"
#include "engine/space/BoxCollider.h"
#include "engine/space/CapsuleCollider.h"
#include "engine/space/CircleCollider.h"
#include "engine/space/Contact.h"
#include "engine/space/PolygonCollider.h"
#include "engine/time/FrameLoop.h"

using namespace engine;

namespace {

std::string contacts;

struct Feeler : Component {
    void OnContactEnter(const Contact& c) override { contacts += " enter " + c.other.Owner().name; }
    void OnContactStay(const Contact& c) override { contacts += " stay " + c.other.Owner().name; }
    void OnContactExit(const Contact& c) override { contacts += " exit " + c.other.Owner().name; }
    DESCRIBED(Feeler)
};
AT_LOAD(RegisterType<Feeler>());

struct SpaceTest : testing::Test {
    ~SpaceTest() override { PerRunBase::EndRun(); }
    template <class T>
    T& Put(std::string name, Vec3 at) {
        Entity& e = Create(std::move(name));
        e.SetPosition(at);
        return e.Add<T>();
    }
    static std::string Names(const std::vector<Collider*>& colliders) {
        std::string names;
        for (const Collider* c : colliders) names += c->Owner().name;
        return names;
    }
    static std::string Step() {
        TheFrameLoop().Run(0.02);
        return std::exchange(contacts, {});
    }
};

TEST_F(SpaceTest, EveryShapeKnowsItsInside) {
    Put<BoxCollider>("b", {0, 0, 0}).SetSize({2, 4});
    Put<CircleCollider>("c", {10, 0, 0}).SetRadius(1);
    Put<CapsuleCollider>("p", {20, 0, 0}).SetSize({2, 6});
    Put<PolygonCollider>("u", {30, 0, 0})
        .SetPoints({{-2, 0}, {2, 0}, {2, 3}, {1, 3}, {1, 1}, {-1, 1}, {-1, 3}, {-2, 3}});
    const struct {
        Vec2 point;
        const char* found;
    } cases[] = {{{0.9f, 1.9f}, "b"}, {{1.1f, 0}, ""},   {{10.6f, 0.6f}, "c"}, {{10.8f, 0.8f}, ""}, {{20, 2.9f}, "p"},
                 {{20.9f, 2.9f}, ""}, {{30, 0.5f}, "u"}, {{30, 2}, ""},        {{28.5f, 2}, "u"}};
    for (const auto& [point, found] : cases) {
        EXPECT_EQ(Names(TheSpace().At(point)), found) << point.x << ", " << point.y;
    }
    EXPECT_EQ(Names(TheSpace().InCircle({30, 2}, 0.9f)), "");  // fits between the arms
    EXPECT_EQ(Names(TheSpace().InCircle({30, 2}, 1.1f)), "u");
    EXPECT_EQ(Names(TheSpace().InBox({15, 0}, {9, 1})), "cp");
    EXPECT_EQ(Names(TheSpace().InBox({15, 0}, {9, 1}, 90)), "");
}

TEST_F(SpaceTest, CollidersAreWhereTheirObjectIsNow) {
    Entity& parent = Create("parent");
    auto& box = Put<BoxCollider>("box", {0, 0, 0});
    box.Owner().SetParent(&parent);
    EXPECT_EQ(Names(TheSpace().At({0, 0})), "box");
    parent.SetPosition({5, 0, 0});
    parent.SetLocalScale({2, 2, 0});
    EXPECT_EQ(Names(TheSpace().At({5.9f, 0})), "box");
    box.SetOffset({0, 3});
    EXPECT_EQ(Names(TheSpace().At({5, 6})), "box");
    box.Owner().layer = 4;
    EXPECT_EQ(Names(TheSpace().At({5, 6}, ~(1u << 4))), "");
    parent.SetActive(false);
    EXPECT_EQ(Names(TheSpace().At({5, 6})), "");
}

TEST_F(SpaceTest, ARayMeetsWhatIsNearestFirst) {
    Put<CircleCollider>("c", {6, 0.2f, 0}).SetRadius(1);
    Put<BoxCollider>("b", {3, 0, 0});
    Put<CapsuleCollider>("p", {9, 0, 0}).SetSize({2, 6});
    const auto hits = TheSpace().Along({0, 0}, {2, 0}, 8.5f);
    ASSERT_EQ(hits.size(), 3u);
    EXPECT_NEAR(hits[0].distance, 2.5f, 1e-5);
    EXPECT_EQ(hits[0].normal, Vec2(-1, 0));
    EXPECT_NEAR(hits[1].distance, 6 - std::sqrt(1 - 0.04f), 1e-5);
    EXPECT_NEAR(hits[2].distance, 8, 1e-5);
    EXPECT_EQ(TheSpace().Along({0, 0}, {2, 0}, 7.5f).size(), 2u);
}

TEST_F(SpaceTest, ContactsBeginStayAndEnd) {
    auto& feeler = Put<BoxCollider>("feeler", {0, 0, 0});
    feeler.Owner().Add<Feeler>();
    auto& other = Put<CircleCollider>("other", {5, 0, 0});
    EXPECT_EQ(Step(), "");
    other.Owner().SetPosition({0.9f, 0, 0});
    EXPECT_EQ(Step(), " enter other");
    EXPECT_EQ(Step(), " stay other");
    other.Owner().SetPosition({5, 0, 0});
    EXPECT_EQ(Step(), " exit other");
    other.Owner().SetPosition({0, 0, 0});
    Step();
    Destroy(other.Owner());
    EXPECT_EQ(Step(), " exit other");
}

TEST_F(SpaceTest, BodiesFallAndRestOnWhatIsSolid) {
    auto& floor = Put<PolygonCollider>("floor", {0, 0, 0});
    floor.SetPoints({{-5, 0}, {-5, -1}, {5, -1}, {5, 0}, {1, 0}, {1, -0.5f}, {-1, -0.5f}, {-1, 0}});  // with a trough
    floor.solid = true;
    auto& cat = Put<BoxCollider>("cat", {3, 4, 0});
    auto& fish = Put<CircleCollider>("fish", {0, 4, 0});
    Create("reach", &cat.Owner()).Add<BoxCollider>().SetSize({1, 4});  // goes through everything
    auto& body = cat.Owner().Add<Body>();
    fish.Owner().Add<Body>().velocity = {0, -400};  // faster than the floor is thick
    for (int i = 0; i < 100; ++i) Step();
    EXPECT_TRUE(body.Rests());
    EXPECT_NEAR(cat.Owner().Position().y, 0.5f, 0.01);
    EXPECT_NEAR(fish.Owner().Position().y, 0, 0.01);
    body.Push({0, 5});
    Step();
    EXPECT_FALSE(body.Rests());
    EXPECT_GT(cat.Owner().Position().y, 0.55f);
}

}  // namespace
